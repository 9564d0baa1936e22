namespace Vimra.Game;

/// <summary>
/// The actions that a row of a wave file can have. "The value" is that of the row's column <c>Value</c>. The methods of
/// <c>WaveManager</c> marked <c>[Act]</c> carry most of them out.
/// </summary>
public enum ACT_TYPE
{
    /// <summary>Brings in an enemy. The default for rows that name no action.</summary>
    EnemyCall,

    /// <summary>
    /// Changes to the camera of the value. With <c>Svalue</c> the picture only bends towards that one, and ends in the camera of
    /// <c>Svalue</c>.
    /// </summary>
    CameraChange,

    /// <summary>Plays a film, a row of <see cref="PLAY_DATA.dataCutScene"/>.</summary>
    CutScenePlay,

    /// <summary>
    /// Brings in a part that is mounted on another enemy. Its delay is the number of the wave from which it is there.
    /// </summary>
    EnemyWeapon,

    /// <summary>Changes to another place, a row of <see cref="PLAY_DATA.dataMap"/>.</summary>
    MapChange,

    /// <summary>Has no effect.</summary>
    DialoguePause,

    /// <summary>Has no effect.</summary>
    Dialogue,

    /// <summary>Brings in the companion.</summary>
    CallFriend,

    /// <summary>
    /// Puts a gun beside the path of an epic flight, as its place appears: in the first wave, or in one that changes the place.
    /// </summary>
    Vorlance,

    /// <summary>Sends the companion away.</summary>
    OutFriend,

    /// <summary>Lets somebody speak a line, a row of <see cref="PLAY_DATA.dataSpeech"/>.</summary>
    SpeechCall,

    /// <summary>Opens the wings of the lead; a value of 1 closes them and hides the shield.</summary>
    ShipChangeMode,

    /// <summary>Brings in an enemy that another one carries until it lets go.</summary>
    TransportEnemyCall,

    /// <summary>Changes the speed of the ground, within the milliseconds of <c>move_index</c>.</summary>
    MapFlowSpeedChange,

    /// <summary>
    /// Lowers the ground by the value, or raises it if that is below 0, within the milliseconds of <c>move_index</c>.
    /// </summary>
    MapFloorHeightChange,

    /// <summary>Allows the player to change ships, if the value is 1, or forbids it.</summary>
    IsShipTag,

    /// <summary>
    /// Brings in an enemy that starts from another one, whose id is in <c>intro_index</c>, as a negative number.
    /// </summary>
    CarrierEnemyCall,

    /// <summary>Brings in an enemy that jumps in, with the animation of <c>Svalue</c>.</summary>
    EnemyHyper,

    /// <summary>Begins the mission of a flight past a boss, a row of <see cref="PLAY_DATA.dataWaveMission"/>.</summary>
    WaveMission,

    /// <summary>Sets the path of a flight past a boss.</summary>
    WavePoint,

    /// <summary>Shows a warning for the milliseconds of the value.</summary>
    Warning,

    /// <summary>Shows a call for caution for the milliseconds of the value.</summary>
    Caution,

    /// <summary>Shows a text, a row of <see cref="PLAY_DATA.strWave"/>.</summary>
    WaveNotify,

    /// <summary>Shakes the picture, if the value is 1, or stops that.</summary>
    CameraShaking,

    /// <summary>Changes the streaks that show the speed.</summary>
    SpeedParticleChange,

    /// <summary>Sets the task that clears the stage, a row of <see cref="PLAY_DATA.dataStageClearMissionData"/>.</summary>
    StageClearMission,

    /// <summary>Jumps to the wave of the value.</summary>
    GoToWave,

    /// <summary>Sets the task that clears the wave, a row of <see cref="PLAY_DATA.dataStageClearMissionData"/>.</summary>
    WaveClearMission,

    /// <summary>Sets the time that is left, in milliseconds.</summary>
    SetTimeLimit,

    /// <summary>Adds to the time that is left, in milliseconds.</summary>
    AddTimeLimit,

    /// <summary>Jumps to the row of the value.</summary>
    GoToId,

    /// <summary>Lets the player's guns fire, or holds them back if the value is 0.</summary>
    IsAttackChange,

    /// <summary>Begins a special scene, a row of <see cref="PLAY_DATA.dataWaveEpicEvent"/>.</summary>
    EpicEvent,

    /// <summary>Has no effect.</summary>
    GOAL_DISTANCE,

    /// <summary>Brings in the wingmen.</summary>
    WingManCall,

    /// <summary>Hides the display, or shows it again if the value is 0.</summary>
    IsUiHide,

    /// <summary>Ends the battle.</summary>
    BattleEnd,

    /// <summary>Marks things that are dropped to be collected. No row has it.</summary>
    Item,

    /// <summary>
    /// Presents the boss of <c>Svalue</c>, with a clip of <see cref="PLAY_DATA.resCutAnis"/>; 0 for the usual one.
    /// </summary>
    BossAnimation,

    /// <summary>Shows an enemy in a small picture of its own, from the distance in <c>move_index</c>.</summary>
    SubCamera,

    /// <summary>Counts down the milliseconds of the value.</summary>
    CountDown,

    /// <summary>Sets the place and the path for an enemy that comes back: a row for each time.</summary>
    LinkEnemyCall,

    /// <summary>
    /// Brings in the first of the enemies that each stage of the league names. The four below bring the others.
    /// </summary>
    ChallengeEnemyCall_1,
    ChallengeEnemyCall_2,
    ChallengeEnemyCall_3,
    ChallengeEnemyCall_4,
    ChallengeEnemyCall_5,

    /// <summary>Shows the gauge of a boss.</summary>
    BossGaugeCall,

    /// <summary>Lets ships and shots reach at least this far; 0 for as far as usual.</summary>
    PlayerTargetDistance,

    /// <summary>Has no effect.</summary>
    GameStop,

    /// <summary>Shows how the ship is moved, or hides that if the value is 0.</summary>
    TutorialMoveGuide,

    /// <summary>Gives the lead another wingman, a row of <see cref="PLAY_DATA.dataShip"/>.</summary>
    TutorialWingManCall,

    /// <summary>
    /// Fires a shot that comes from no ship, a row of <see cref="PLAY_DATA.dataSkill"/>, with the power of <c>Svalue</c>. Its
    /// <c>Stype</c> has to be <c>Power</c>.
    /// </summary>
    SkillIDCall,

    /// <summary>Points at what the row of the value has brought.</summary>
    HighlightUICall,

    /// <summary>
    /// Holds the battle until the player uses the special skill. A value of 0 hides the buttons of the skills instead.
    /// </summary>
    btnVimraCall,

    /// <summary>
    /// Shows two enemies of the kind in <c>Svalue</c> from near, with a clip of <see cref="PLAY_DATA.resCutAnis"/>.
    /// </summary>
    EnemyAnimation,

    /// <summary>Holds the player's ships where they are, if the value is 1, or lets them go.</summary>
    UserMoveStop,

    /// <summary>Gives a lesson, a group of <see cref="PLAY_DATA.dataTutorialIngameEvent"/>.</summary>
    TutorialEvent,
    Max,
}
