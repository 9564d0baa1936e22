using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The lobby as a scene with sounds. All of them are near, so ISoundScene.Lead isn't asked for.
public partial class LobbyManager : ISoundScene
{
    bool ISoundScene.IsBattle => false;
    bool ISoundScene.IsSilent => false;
    Vector3 ISoundScene.Lead => Vector3.Zero;
    SideType ISoundScene.MusicSide => SideType.All;
}
