using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

/// <summary>A ship that comes to help for a while and flies by itself: a friend's, a summoned one, one of the story.</summary>
public sealed class SummonPlayer : Player
{
    /// <summary>It is on its way out.</summary>
    public bool m_IsOut;

    /// <summary>The ship that a friend has called, and the friend who did.</summary>
    [Fresh]
    public SummonPlayer? m_SummonShip;

    [Fresh]
    public SummonPlayer? m_ParentPlayer;

    /// <summary>How long a summoned ship stays, in seconds, and when it leaves.</summary>
    public float m_SummonShowTime;
    public double m_ShowTime;

    /// <summary>Three lanes, one behind the other: it came on this one, and is on -1, 0 or 1 from it.</summary>
    public float m_OrgZ;
    public int m_ShowIndex;
    public float m_MovePosZ = 20;

    /// <summary>It changes them with this chance in percent, after such pauses.</summary>
    public double m_CoolTime;
    public float m_MoveCoolTime = 5;
    public float m_MoveRan = 20;

    /// <summary>A factor on its speed.</summary>
    public float m_MoveScale = 0.3f;

    [ToBuild]
    public override void Init() { }

    [ToBuild]
    public void SetData(SHIP_DATA value, PLAYER_TYPE type) { }

    [ToBuild]
    public override void UpdateMove() { }

    [ToBuild]
    public override void IntroMotion(bool isWaveCreatecall) { }

    [ToBuild]
    public override void OuttroMotion() { }

    /// <summary>Leaves when its work is done.</summary>
    [ToBuild]
    public void PartyOuttroMotion() { }

    /// <summary>Fires its special skill, then leaves.</summary>
    [ToBuild]
    public void Vimra() { }

    [ToBuild]
    public void VimraOuttroMotion() { }
}
