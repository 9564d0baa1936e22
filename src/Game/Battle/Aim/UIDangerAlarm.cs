using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Marks where something heavy lands, and follows the lead ship while it is aimed at.</summary>
public sealed class UIDangerAlarm : Component
{
    public Node objUI;
    public Rect tranFollowAim;
    public Node objWarning;
    public Node tranWarningList;

    /// <summary>How long a mark stays that belongs to no shot.</summary>
    public float alarmTime = 2;

    [Fresh]
    public List<Node> list_Warning = [];

    /// <summary>Marks that are shown now.</summary>
    public int nowUseCount;
    public bool ActiveFollowAim;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Set_WarningUI(SKILL_DATA skill, Bullet? bullet) { }

    [ToBuild]
    public void Set_FollowAim(Bullet bullet) { }

    [ToBuild]
    public void Set_FollowAim(float time) { }
}
