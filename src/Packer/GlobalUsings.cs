// The engine has materials of its own; here they are always those of model files.
global using Material = SharpGLTF.Schema2.Material;
