using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The poster of an epic battle, with its name, rewards and the entries left today. When it opens, it grows over the whole
/// screen, and the story with its three difficulties appears.
/// </summary>
public sealed class UIEpicMissionItem : Component, ICarouselCard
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

    // The story and the difficulties. The layers appear one after the other.
    public Node layoutDetail;
    public Group[] layers = [];
    public Text txtMissionTitle;
    public Text txtMissionDescription;
    public ScrollEpicDetailEx scrollDetailEx;
    public UIEpicMissionStageInfo[] stage = [];

    public EPIC_STAGE_GROUP_DATA Data { get; private set; } = null!;

    /// <summary>Whether the battle has been unlocked and the player hasn't seen that yet.</summary>
    public bool IsNew { get; private set; }

    /// <param name="parent">The parent for the open poster, which fills the screen.</param>
    /// <param name="open">Called when the player opens the poster.</param>
    /// <param name="canTell">Whether the unlocking of a new battle may be shown. Until then the battle looks locked.</param>
    public void Show(EPIC_STAGE_GROUP_DATA group, Node parent, Action<UIEpicMissionItem> open, bool canTell)
    {
        (Data, detailParent, this.open) = (group, parent, open);
        homes ??= Array.ConvertAll(layers, static it => it.Rect.Anchored);
        var data = PLAY_DATA.ins;
        Close();
        var stages = data
            .dataEpicStage.dic.Values.Where(it => it.StageGroupID == group.ID)
            .OrderBy(static it => it.LevelType)
            .ToList();
        stageData_Normal = stages[0];
        var texts = data.strEpicStageGroup;
        txtTitle.Value = txtMissionTitle.Value = Utility.GetString(group.StringID, texts, isName: true);
        txtTitle2.Value = Utility.GetString(group.StringID, texts);
        txtMissionDescription.Value = Utility.GetString(group.StringID, texts, isCode: true);
        txtMissionDescription.Rect.Height = txtMissionDescription.PreferredHeight;
        txtLevels.Value = string.Join(" · ", stages.Select(static it => Utility.GetLodName(it.LevelType)));
        imgSide.Sprite = LobbyManager.ins.uiSprites.GetPlayLobbySpriteFormAndClassMark(1, group.Side_Type);
        txtSide.Value = UILobbyEpic.NameOf(group.Side_Type);
        bg.Load(ResourceManager.TEXTURE_BATTELRECROD_PATH, $"{group.MainImage}.png", SpriteImageLoader.KeepSize, null);
        bool isCleared =
            NetworkManager
                .ins.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}")
                ?.StageList.GetValueOrDefault($"{stageData_Normal.Id}")
                ?.Clear == true;
        objFirstItem.SetActive(!isCleared);
        txtReward.SetActive(isCleared);
        itemGridEpicMission.SetItems(
            data.dataReward.Preview(
                isCleared ? stageData_Normal.RewardGroupId : stageData_Normal.First_RewardGroupId,
                isEach: true
            )
        );
        IsNew = canTell && Entry.IsUnlocked && stageData_Normal.UnlockStage != 0 && !WasSeen;
        btnLockPlane.SetActive(!Entry.IsUnlocked || IsNew);
        txtLock.Value = WhyClosed(stageData_Normal);
        unLockObject.SetActive(false);
        UpdateCharege();
        for (int i = 0; i < stage.Length; i++)
        {
            stage[i].SetActive(i < stages.Count);
            if (i < stages.Count)
                stage[i].SetData(stages[i]);
        }
        var next = Array.Find(stage, static it => it.Node.IsActive && it.IsOpen && !it.IsClear);
        if (next != null)
            next.CallFor();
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
        After(seconds * 0.8f, () => btnLockPlane.SetActive(false));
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
        var (entry, charge) = (Entry, LobbyManager.ins.uiCharge);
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

    public void ClickLockPlane() => LobbyManager.ins.uiTooltip.Refuse(WhyClosed(stageData_Normal!));

    /// <summary>Lets the poster grow over the screen.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float AnimDetailView(bool isAnimation)
    {
        float seconds = isAnimation ? animationTime : 0;
        layoutTotal.Node.LocalScale = Vector3.One;
        layoutTotal.Node.SetParent(detailParent);
        page = (layoutTotal.OffsetMin, layoutTotal.OffsetMax);
        layoutDetail.SetActive(true);
        Stretch(layoutTotal, default, default, seconds);
        Stretch(mask, new(0, DetailFoot), new(0, DetailTop), seconds);
        Tween.Alpha(layoutScroll, 0, seconds, Ease.OutCubic, done: () => layoutScroll.SetActive(false));
        for (int i = 0; i < layers.Length; i++)
        {
            float delay = isAnimation ? 0.2f + i * LayerStep : 0;
            Tween.Alpha(layers[i], 1, seconds, Ease.InCirc, delay);
            Tween.Anchored(layers[i].Node, homes![i], seconds, Ease.OutCubic, delay);
        }
        // The story doesn't move by itself for players who come back to it.
        if (isAnimation)
            scrollDetailEx.Play(seconds);
        return seconds;
    }

    /// <summary>Lets the open battle shrink to a poster. Call <see cref="Close"/> afterwards.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float AnimBack()
    {
        scrollDetailEx.Stop();
        for (int i = 0; i < layers.Length; i++)
        {
            float delay = (layers.Length - 1 - i) * LayerStep;
            Tween.Alpha(layers[i], 0, animationTime / 2, Ease.OutCirc, delay);
            Tween.Anchored(layers[i].Node, homes![i] - Below, animationTime, Ease.InCirc, delay);
        }
        layoutScroll.SetActive(true);
        Tween.Alpha(layoutScroll, 1, animationTime, Ease.OutCubic, animationTime);
        Stretch(layoutTotal, page.Low, page.High, animationTime, animationTime);
        Stretch(mask, default, default, animationTime, animationTime);
        return animationTime * 2;
    }

    /// <summary>Turns the open battle into a poster at once.</summary>
    public void Close()
    {
        foreach (
            var moved in (Node[])
                [layoutTotal.Node, mask.Node, layoutScroll.Node, .. layers.Select(static it => it.Node)]
        )
            Tween.Cancel(moved);
        scrollDetailEx.Stop();
        scrollDetailEx.Offset = default;
        layoutTotal.Node.SetParent(Node, keepPlace: false);
        layoutTotal.Fill();
        mask.Fill();
        layoutScroll.SetActive(true);
        layoutScroll.Alpha = 1;
        layoutDetail.SetActive(false);
        for (int i = 0; i < layers.Length; i++)
            (layers[i].Alpha, layers[i].Rect.Anchored) = (0, homes![i] - Below);
    }

    /// <summary>Tells how to unlock a stage.</summary>
    internal static string WhyClosed(EPIC_STAGE_DATA stage) =>
        Utility.GetString(stage.StringId, PLAY_DATA.ins.strEpicStage, isCode: true);

    const float animationTime = 0.5f;
    const float LayerStep = 0.05f;
    const float SmallerAside = 0.1f;

    // The edges of the picture while it fills the screen. It is moved up to leave room for the story.
    const float DetailTop = 245;
    const float DetailFoot = 436;
    static readonly Vector2 Below = new(0, 1000);

    Node detailParent;
    Action<UIEpicMissionItem> open = static _ => { };
    Vector2[]? homes;
    float away;

    /// <summary>The offsets of the poster's edges on its page, to return there.</summary>
    (Vector2 Low, Vector2 High) page;
    EPIC_STAGE_DATA? stageData_Normal;

    StageEntryFacts Entry => PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(stageData_Normal!.Id)!;

    /// <summary>Remembers the way back to this poster from the shop.</summary>
    void NoteWay() => PLAY_DATA.ins.AddBeforeWindowMove(new(BeforWindow.WindowsName.Lobby_Epic, Data.ID));

    void SendEpicPlayCharge() => NetworkManager.ins.SendChargeEpicStage(Data, UpdateCharege);

    /// <summary>
    /// Whether the player has seen that the battle is unlocked. A flight there counts as well, even from another device.
    /// </summary>
    bool WasSeen =>
        Preferences.Has(LocalBattleRecordData.EpicViewKey(Data.ID))
        || NetworkManager.ins.userData.EpicStageGroupList.ContainsKey($"{Data.ID}");

    /// <summary>Moves the edges of something that is stretched over its parent.</summary>
    static void Stretch(Rect what, Vector2 low, Vector2 high, float seconds, float delay = 0)
    {
        var (fromLow, fromHigh) = (what.OffsetMin, what.OffsetMax);
        Tween.Value(
            what.Node,
            0,
            1,
            seconds,
            share =>
                (what.OffsetMin, what.OffsetMax) = (
                    Vector2.Lerp(fromLow, low, share),
                    Vector2.Lerp(fromHigh, high, share)
                ),
            Ease.OutCubic,
            delay
        );
    }
}
