using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The part of the lobby that places its sounds, all of them near.
public partial class LobbyManager : ISoundScene
{
    bool ISoundScene.IsBattle => false;
    bool ISoundScene.IsSilent => false;
    Vector3 ISoundScene.Lead => Vector3.Zero;
    SideType ISoundScene.MusicSide => SideType.All;
}
