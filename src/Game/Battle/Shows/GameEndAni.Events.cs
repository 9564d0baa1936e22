using Vimra.Engine;

namespace Vimra.Game;

// What the clips call.
public partial class GameEndAni
{
    // A state of the ship in each place.
    [ClipEvent, ToBuild]
    public void EventPlayString01(string value) { }

    [ClipEvent, ToBuild]
    public void EventPlayString02(string value) { }

    [ClipEvent, ToBuild]
    public void EventPlayString03(string value) { }

    [ClipEvent, ToBuild]
    public void EventPlayStringFriend(string value) { }

    // How bright its engines glow, from 0 to 1.
    [ClipEvent, ToBuild]
    public void EventEmission01(float value) { }

    [ClipEvent, ToBuild]
    public void EventEmission02(float value) { }

    [ClipEvent, ToBuild]
    public void EventEmission03(float value) { }

    [ClipEvent, ToBuild]
    public void EventEmissionFriend(float value) { }

    /// <summary>The ships stop swaying.</summary>
    [ClipEvent, ToBuild]
    public void EventPlayIdleStop() { }

    [ClipEvent, ToBuild]
    public void EventPlayIdlePlay() { }

    // Damage of the leader: an engine bursts, so many stages of it show, and something of it is torn off.
    [ClipEvent, ToBuild]
    public void EventEngineExplossionPlayer() { }

    [ClipEvent, ToBuild]
    public void EventEngineExplossionPlayerSet(int value) { }

    [ClipEvent, ToBuild]
    public void EvnetExplossion01Player(int value) { }

    [ClipEvent, ToBuild]
    public void EvnetExplossion02Player(int value) { }

    // The same for the enemy that is shown.
    [ClipEvent, ToBuild]
    public void EventEngineExplossionBoss() { }

    [ClipEvent, ToBuild]
    public void EventEngineExplossionBossSet(int value) { }

    [ClipEvent, ToBuild]
    public void EventPlayStringDefenceShip(string value) { }

    /// <summary>The enemy that is shown bursts.</summary>
    [ClipEvent, ToBuild]
    public void ShowExplore() { }

    [ClipEvent, ToBuild]
    public void CanacelExplore() { }

    /// <param name="value">Which of its explosions, from 1 on.</param>
    [ClipEvent, ToBuild]
    public void ShowExploreIndex(int value) { }

    [ClipEvent, ToBuild]
    public void ShowExploreString(string value) { }

    // The boss on the field, also when it isn't the one that is shown.
    [ClipEvent, ToBuild]
    public void SetBossEmission(float value) { }

    [ClipEvent, ToBuild]
    public void BossAni(string value) { }

    /// <summary>How fast time goes, down to 0.1.</summary>
    [ClipEvent, ToBuild]
    public void SetFPS(float value) { }

    [ClipEvent, ToBuild]
    public void ReturnFPS() { }

    /// <summary>Opens the result.</summary>
    [ClipEvent, ToBuild]
    public void ShowUI() { }

    /// <summary>Plays the end that the stage has for a success.</summary>
    [ClipEvent, ToBuild]
    public void ShowChellegeEndingScene() { }

    /// <summary>One thing keeps turning towards another: "SHIP01_CAMERA_2", the last being its speed.</summary>
    [ClipEvent, ToBuild]
    public void LookAt_LOOK_TARGET_SPEED(string value) { }
}
