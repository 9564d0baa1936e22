using System.Numerics;

namespace Vimra.Game;

// Sounds of the lobby: all of them are near.
public partial class LobbyManager : ISoundScene
{
    bool ISoundScene.IsBattle => false;
    bool ISoundScene.IsSilent => false;
    Vector3 ISoundScene.Lead => Vector3.Zero;
    SideType ISoundScene.MusicSide => SideType.All;
}
