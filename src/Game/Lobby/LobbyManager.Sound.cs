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

    /// <summary>Fades out the sound of the hangar while its picture fades.</summary>
    public void LeaveHall(float seconds) => hallSound.OrNull()?.FadeOut(seconds);

    /// <summary>Plays the sound of the hangar again if the player stays after all.</summary>
    public void ReturnToHall() => heardHall = null;

    const float HallFade = 2;

    ClassicLobbyHangarObject.QuelType? heardHall;
    SoundHandle hallSound;

    /// <summary>Plays the sound of the hangar on show, also behind screens that cover it.</summary>
    void HearHall()
    {
        var hall = lobbyShips.hangar.cur.OrNull();
        if (hall?.QUEL == heardHall)
            return;
        heardHall = hall?.QUEL;
        hallSound.OrNull()?.FadeOut(HallFade);
        hallSound = default;
        if (hall is null || SoundManager.Instance.OrNull() is not { } sounds)
            return;
        var (side, era) = hall.SideAndEra;
        hallSound = sounds.PlayPlace(PLAY_DATA.GetHangerAmgientSound(side, era), Node, HallFade);
    }
}
