using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The take-off of the ship in the hangar: while the player keeps pressing, it opens its wings, rises and hovers; then it lands
// again.
public sealed partial class LobbyShips
{
    enum WingStep
    {
        Landed,
        Opening,
        Lifting,
        Up,
        Landing,
    }

    /// <summary>Called when the player begins to press the hangar.</summary>
    public void SetLobbyShipBooster()
    {
        isHeld = true;
        // If the ship is still landing, isHeld starts the next take-off after that. A ship in a scene of its own stays there.
        if (m_WingStep == WingStep.Landed && model != null && model.Node.Parent == objectShip.tranAni)
            SetShipOpenWing();
    }

    /// <summary>Called when the player lets the hangar go.</summary>
    public void HideLobbyShipBooster()
    {
        isHeld = false;
        if (model != null && !is_lobby_down && m_WingStep != WingStep.Landed)
            SetShipDown();
    }

    /// <summary>Puts the ship on the ground at once, without a sound.</summary>
    public void InitModel()
    {
        CancelCall(SetShipUpAni);
        flight?.Stop();
        StopBooster();
        EndEnginSound();
        m_WingStep = WingStep.Landed;
        if (model == null)
            return;
        model.aniLobby.Stop();
        Settle(seconds: 0);
    }

    /// <summary>Switches the engines off.</summary>
    public void StopBooster()
    {
        Tween.Cancel(obj);
        UpdateModelBooster(0);
    }

    // Seconds.
    const float LiftAfter = 1;
    const float ShortLanding = 0.4f;
    const float EngineFade = 0.5f;

    // The share of the take-off's sound after which the ship counts as nearly up.
    const float NearlyUp = 0.7f;

    WingStep m_WingStep;

    /// <summary>Whether the player is pressing the hangar.</summary>
    bool isHeld;

    /// <summary>Waits until the ship has risen or landed.</summary>
    Routine? flight;
    SoundHandle m_EnginSound;

    bool is_lobby_down => m_WingStep == WingStep.Landing;

    void SetShipOpenWing()
    {
        m_WingStep = WingStep.Opening;
        After(LiftAfter, SetShipUpAni);
    }

    void SetShipUpAni()
    {
        if (!isHeld || is_lobby_down || model == null)
            return;
        m_WingStep = WingStep.Lifting;
        StartEnginSound(Sounds?.Arcwing_up ?? 0, isLoop: false);
        model.aniLobby.Play("LobbyMainUp");
        flight = StartRoutine(Rise(model.aniLobby.LengthOf("LobbyMainUp")));
    }

    IEnumerator<Wait> Rise(float seconds)
    {
        yield return Wait.Seconds(seconds);
        m_WingStep = WingStep.Up;
        StartEnginSound(Sounds?.Arcwing_loop ?? 0, isLoop: true);
    }

    void SetShipDown()
    {
        CancelCall(SetShipUpAni);
        flight?.Stop();
        bool hovers = m_WingStep == WingStep.Up;
        m_WingStep = WingStep.Landing;
        flight = StartRoutine(Land(hovers ? Descend() : BreakOff()));
    }

    /// <summary>Lands a ship that hovers.</summary>
    /// <returns>The seconds until it stands.</returns>
    float Descend()
    {
        StartEnginSound(Sounds?.Arcwing_down ?? 0, isLoop: false);
        model!.aniLobby.Play("LobbyMainDown", fade: 0.5f);
        return model.aniLobby.LengthOf("LobbyMainDown");
    }

    /// <summary>Puts a ship back on the ground that hasn't risen to its full height.</summary>
    /// <returns>The seconds until it stands.</returns>
    float BreakOff()
    {
        model!.aniLobby.Stop();
        // Close the wings only if they have opened, and put the legs down only if they are up.
        if (model.aniBody.OrNull()?.StateOf(ShipModel.Wings) == "LobbyWingOpen")
            model.PlayBody("LobbyWingClose", 0.5f);
        if (model.aniBody.OrNull()?.StateOf(ShipModel.Gear) == ShipClips.GearUp)
            model.PlayBody(ShipClips.GearDown, 0.2f);
        SetBooter(0, time: 1);
        // A ship that was nearly up plays the sound of a landing.
        if (
            m_EnginSound.OrNull()?.m_AudioSource.OrNull() is { Clip: { } clip } source
            && source.Position > clip.Length * NearlyUp
        )
            StartEnginSound(Sounds?.Arcwing_down ?? 0, isLoop: false);
        else
            EndEnginSound();
        Settle(ShortLanding);
        return ShortLanding;
    }

    IEnumerator<Wait> Land(float seconds)
    {
        yield return Wait.Seconds(seconds);
        m_WingStep = WingStep.Landed;
        if (isHeld)
            SetShipOpenWing();
    }

    /// <summary>Moves the ship back to where it stands.</summary>
    void Settle(float seconds)
    {
        var rig = model!.objAniLobby;
        Tween.Cancel(rig);
        Tween.Move(rig, Vector3.Zero, seconds);
        Tween.Rotate(rig, Vector3.Zero, seconds);
    }

    COMMON_SCENE_SOUND_DATA? Sounds => dataShow is { } ship ? PLAY_DATA.ins.GetCommonSceneSound(ship.model) : null;

    void StartEnginSound(int key, bool isLoop)
    {
        EndEnginSound();
        m_EnginSound = SoundManager.Instance.UIPlayShotSound(tran.Position, 1, key, obj, isAutoHide: !isLoop);
        if (!isLoop || m_EnginSound.OrNull() is not { } hover)
            return;
        hover.SetLoop(true);
        hover.m_Val = 0;
        hover.FadeIn(EngineFade);
    }

    void EndEnginSound()
    {
        m_EnginSound.OrNull()?.FadeOut(EngineFade);
        m_EnginSound = default;
    }
}
