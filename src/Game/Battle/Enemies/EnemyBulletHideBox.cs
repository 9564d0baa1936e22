using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A wall of the scenery: shots end in it, beams and what stands still don't.</summary>
public sealed class EnemyBulletHideBox : Component { }
