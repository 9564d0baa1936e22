using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The poster of an epic battle, with its name, rewards and the entries left today. When it opens, it grows over the whole
/// screen, and the story with its three difficulties appears.
/// </summary>
public sealed partial class UIEpicMissionItem : Component, IUnlockedCard
{
    /// <summary>The whole poster, which leaves the page when it opens.</summary>
    public Rect layoutTotal;

    /// <summary>The frame of the picture.</summary>
    public Rect mask;
    public SpriteImageLoader bg;

    /// <summary>The texts on the poster.</summary>
    public Group layoutScroll;
    public Text txtTitle;
    public Text txtTitle2;

    // The heading of the rewards: those of the first clear, or of every later one.
    public Node objFirstItem;
    public Node txtReward;
    public Text txtTicket;
    public ButtonObject btnDetailView;
    public UIItemRow itemGridEpicMission;
    public Text txtLevels;
    public Image imgSide;
    public Text txtSide;
    public Node btnLockPlane;
    public Text txtLock;
    public Node unLockObject;
    public Animator m_UnLockAni;

    public EPIC_STAGE_GROUP_DATA Data { get; private set; } = null!;

    /// <summary>Whether the battle has been unlocked and the player hasn't seen that yet.</summary>
    public bool IsNew { get; private set; }

    /// <param name="parent">The parent for the open poster, which fills the screen.</param>
    /// <param name="open">Called when the player opens the poster.</param>
    /// <param name="canTell">Whether the unlocking of a new battle may be shown. Until then the battle looks locked.</param>
    public void Show(EPIC_STAGE_GROUP_DATA group, Node parent, Action<UIEpicMissionItem> open, bool canTell)
    {
        Data = group;
        detailParent = parent;
        this.open = open;
        Close();
        var stages = PLAY_DATA
            .ins.dataEpicStage.dic.Values.Where(it => it.StageGroupID == group.ID)
            .OrderBy(static it => it.LevelType)
            .ToList();
        stageData_Normal = stages[0];
        txtTitle.Value = group.Name;
        txtTitle2.Value = Utility.GetString(group.StringID, PLAY_DATA.ins.strEpicStageGroup);
        txtLevels.Value = string.Join(" · ", stages.Select(static it => Utility.GetLodName(it.LevelType)));
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(Eras.Classic, group.Side_Type);
        txtSide.Value = UILobbyEpic.NameOf(group.Side_Type);
        bg.LoadOperation(group.MainImage);
        ShowRewards(stageData_Normal);
        IsNew = canTell && Entry.IsUnlocked && stageData_Normal.UnlockStage != 0 && !WasSeen;
        btnLockPlane.SetActive(!Entry.IsUnlocked || IsNew);
        txtLock.Value = WhyClosed(stageData_Normal);
        unLockObject.SetActive(false);
        UpdateCharege();
        ShowStory(stages);
    }

    /// <summary>Updates the number of entries left today.</summary>
    public void UpdateCharege()
    {
        int left = Entry.EntriesLeft;
        txtTicket.Value = Utility.Fill(Text.Strings("SM_EnterCount"), left);
        txtTicket.Color = Color.Named(left > 0 ? "paper" : "danger");
        btnDetailView.Get<ButtonLook>()!.IsClosed = left < 1;
    }

    void ICarouselCard.SetAway(float away)
    {
        this.away = away;
        layoutTotal.Node.LocalScale = new Vector3(1 - away * SmallerAside, 1 - away * SmallerAside, 1);
    }

    /// <summary>Plays the unlocking of the battle, once.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float StartUnLockAnimation()
    {
        IsNew = false;
        Preferences.Set(LocalBattleRecordData.EpicViewKey(Data.ID), Data.ID);
        unLockObject.SetActive(true);
        float seconds = m_UnLockAni.LengthOf("UnLock");
        After(seconds * IUnlockedCard.OpensAt, () => btnLockPlane.SetActive(false));
        After(seconds, () => unLockObject.SetActive(false));
        return seconds;
    }

    /// <summary>
    /// Opens the poster, or offers more entries if there are none left. Works only for the poster in the middle.
    /// </summary>
    public void ClickDetailView()
    {
        if (away > 0.5f)
            return;
        var entry = Entry;
        var charge = LobbyManager.ins.uiCharge;
        if (!entry.IsKnown || entry.EntriesLeft > 0)
            open(this);
        else if (entry.CanBuyEntries)
            charge.uiLobbyStagePopup.SetStagePlayCountCharge(
                entry,
                () => charge.Charge(entry.Charge!, entry.Charged + 1, SendEpicPlayCharge, NoteWay)
            );
        else
            LobbyManager.ins.popup.Show(Text.Strings("SM_ChargeNot"), null);
    }

    public void ClickLockPlane() => LobbyManager.ins.uiTooltip.Refuse(WhyClosed(stageData_Normal));

    /// <summary>Tells how to unlock a stage.</summary>
    internal static string WhyClosed(EPIC_STAGE_DATA stage) =>
        Utility.GetString(stage.StringId, PLAY_DATA.ins.strEpicStage, isCode: true);

    const float SmallerAside = 0.1f;

    Action<UIEpicMissionItem> open = static _ => { };

    // The distance from the middle in pages, 1 at most.
    float away;

    // The first difficulty.
    EPIC_STAGE_DATA stageData_Normal;

    StageEntryFacts Entry => PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(stageData_Normal.Id)!;

    /// <summary>Shows the rewards of the next clear.</summary>
    void ShowRewards(EPIC_STAGE_DATA first)
    {
        bool isCleared = PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).ProgressOf(first)?.Clear == true;
        objFirstItem.SetActive(!isCleared);
        txtReward.SetActive(isCleared);
        itemGridEpicMission.SetItems(
            PLAY_DATA.ins.dataReward.Preview(isCleared ? first.RewardGroupId : first.First_RewardGroupId, isEach: true)
        );
    }

    /// <summary>Remembers the way back to this poster from the shop.</summary>
    void NoteWay() => PLAY_DATA.ins.AddBeforeWindowMove(new(BeforWindow.WindowsName.Lobby_Epic, Data.ID));

    void SendEpicPlayCharge() => NetworkManager.ins.SendChargeEpicStage(Data, UpdateCharege);

    /// <summary>
    /// Whether the player has seen that the battle is unlocked. A flight there counts as well, even from another device.
    /// </summary>
    bool WasSeen =>
        Preferences.Has(LocalBattleRecordData.EpicViewKey(Data.ID))
        || NetworkManager.ins.userData.EpicStageGroupList.ContainsKey($"{Data.ID}");
}
