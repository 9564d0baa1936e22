using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A quest in the list, with its progress and rewards. Its button collects them, or opens the screen where the quest can be done.
/// </summary>
public sealed class UILobbyQuestItem : UIReuseScrollViewCell<UIQuestData>
{
    public enum QuestState
    {
        InProgress,

        /// <summary>The reward has been collected.</summary>
        Complete,

        /// <summary>The reward can be collected.</summary>
        RewardAble,
    }

    /// <summary>The light behind a row whose reward can be collected.</summary>
    public Node light;
    public Text txtName;
    public Text txtComment;
    public UIItemRow rewards;
    public Node objProgress;
    public Slider slide;
    public Image imgFill;
    public Text txtSlide;
    public Text txtSlideOf;
    public Text txtPoint;
    public ButtonObject btn;

    /// <summary>Stands beside the extra reward of members, and opens the membership.</summary>
    public ButtonObject btnMS;
    public Node objComplete;

    // The flash and the folding of the row when all rewards are collected at once.
    public Node objGetAllFX;
    public Animator aniGetAllShowClose;

    public Action<UILobbyQuestItem>? m_OnClick;

    /// <summary>Called when the player presses <see cref="btnMS"/>.</summary>
    public Action? fncMSClick;

    /// <summary>Whether the extra reward is locked, because the player isn't a member.</summary>
    public bool isMSLock;

    public override void ResetData()
    {
        var state = m_Data.State;
        bool isReady = state == QuestState.RewardAble;
        txtName.Value = m_Data.Name;
        txtComment.Value = m_Data.Comment;
        rewards.SetItems(m_Data.Rewards);
        txtPoint.Value = m_Data.Points;
        slide.Share = m_Data.QuestCount > 0 ? Math.Min(1, (float)m_Data.Count / m_Data.QuestCount) : 1;
        txtSlide.Value = m_Data.Done;
        txtSlideOf.Value = m_Data.Target;
        imgFill.Color = isReady ? Color.Accent : Color.Named("paper");
        light.SetActive(isReady);
        objProgress.SetActive(state != QuestState.Complete);
        objComplete.SetActive(state == QuestState.Complete);
        btn.SetActive(isReady || state == QuestState.InProgress && m_Data.RaderId != 0);
        btn.Get<ButtonLook>()!.IsClosed = !isReady && m_Data.IsOver;
        btn.txt!.Value = Text.Strings(isReady ? "SM_Btn_Receive" : "SM_Btn_Move");
        btn.txt.Color = isReady ? Color.Accent : Color.Named("paper");
        btn.objAni.OrNull()?.SetActive(isReady);
        btnMS.SetActive(m_Data.IsForMembers);
        btnMS.objAni.OrNull()?.SetActive(isMSLock);
        objGetAllFX.SetActive(false);
        if (aniGetAllShowClose.StateOf() == Closing)
            aniGetAllShowClose.Play("QuestList_Open");
    }

    public void Click() => m_OnClick?.Invoke(this);

    public void ClickMemberShip() => fncMSClick?.Invoke();

    /// <summary>Folds the row away after its reward has been collected together with others.</summary>
    public void Close()
    {
        objGetAllFX.SetActive(false);
        aniGetAllShowClose.Play(Closing);
    }

    const string Closing = "QuestList_Close";
}
