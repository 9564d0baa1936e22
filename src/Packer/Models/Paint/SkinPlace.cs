namespace Vimra.Packer;

/// <summary>The rectangle of the texture that belongs to a patch, margin included, and its texels a metre.</summary>
public readonly record struct SkinPlace(int X, int Y, int Width, int Height, float Density);
