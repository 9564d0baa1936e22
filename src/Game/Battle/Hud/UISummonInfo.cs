using System.Numerics;
using Vimra.Engine;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

/// <summary>The name plates of ships that were called, and the message that help has come.</summary>
public sealed class UISummonInfo : Component, IBattleWidget
{
    public Node obj;

    /// <summary>The plate of the companion.</summary>
    public UISummonShipInfo? m_FriendShipInfo;

    /// <summary>The plate of the player's own helper.</summary>
    public UISummonShipInfo? m_SummonShipInfo;

    /// <summary>The plate of the companion's helper.</summary>
    public UISummonShipInfo? m_FriendSummonShipInfo;

    public UIObject m_MessageObj;
    public Group group;
    public Text m_MessageText;

    public void Init()
    {
        Hide();
        Tween.Cancel(m_MessageObj);
        m_MessageObj.SetActive(false);
        // The group fades in and out with the rest of the display.
        Tween.Cancel(group);
        group.Alpha = 1;
    }

    void IBattleWidget.NextStage() => Init();

    public void Hide()
    {
        m_FriendShipInfo.OrNull()?.Hide();
        m_SummonShipInfo.OrNull()?.Hide();
        m_FriendSummonShipInfo.OrNull()?.Hide();
    }

    public void Hide(PLAYER_TYPE type) => PlateOf(type).OrNull()?.Hide();

    /// <summary>Shows the plate of a ship, with the name of the player who owns it.</summary>
    public void Show(PLAYER_TYPE type)
    {
        string? owner =
            type == PLAYER_TYPE.SummonPlayer
                ? NetworkManager.ins.OrNull()?.userData.Name
                : PLAY_DATA.ins.m_PlayFriendData?.UserData?.Name;
        PlateOf(type).OrNull()?.Show(owner ?? "");
    }

    public void SetUserHpShild(AIR_DATA value, Player player) =>
        PlateOf(value.type).OrNull()?.SetUserHpShild(value, player);

    public void ShowMessage(string friendname)
    {
        m_MessageText.Value = UIBtnSummonPlayer.HelpText(friendname);
        Tween.Cancel(m_MessageObj);
        m_MessageObj.SetActive(true);
        UpdateResultSize(FirstWidth);
        Tween.Value(
            m_MessageObj,
            FirstWidth,
            m_VecOri.X,
            FoldTime,
            this,
            static (it, width) => it.UpdateResultSize(width)
        );
        Tween
            .Value(
                m_MessageObj,
                m_VecOri.X,
                LastWidth,
                FoldTime,
                this,
                static (it, width) => it.UpdateResultSize(width),
                delay: ShownTime
            )
            .Then(this, static it => it.m_MessageObj.SetActive(false));
    }

    protected override void OnCreated() => m_VecOri = m_MessageObj.rect.Size;

    // The width from which the message unfolds, and the one to which it folds.
    const float FirstWidth = 100;
    const float LastWidth = 5;

    // Seconds.
    const float FoldTime = 0.39f;
    const float ShownTime = 1.7f;

    // The size of the unfolded message.
    Vector2 m_VecOri;

    UISummonShipInfo? PlateOf(PLAYER_TYPE type) =>
        type switch
        {
            PLAYER_TYPE.Friend => m_FriendShipInfo,
            PLAYER_TYPE.SummonPlayer => m_SummonShipInfo,
            PLAYER_TYPE.FriednSummonPlayer => m_FriendSummonShipInfo,
            _ => null,
        };

    void UpdateResultSize(float width) => m_MessageObj.rect.Size = m_VecOri with { X = width };
}
