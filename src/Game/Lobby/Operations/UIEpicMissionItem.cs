using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A story as a poster: what it is called, what it brings, how often it can still be flown today. Opened, the poster grows over the whole
/// screen, and the story with its three difficulties comes in over it.
/// </summary>
public sealed class UIEpicMissionItem : Component, IPageCard
{
    /// <summary>All of it: the part that leaves the page.</summary>
    public Rect layoutTotal;

    /// <summary>The frame of the picture.</summary>
    public Rect mask;
    public SpriteImageLoader bg;

    /// <summary>What is written on the poster.</summary>
    public Group layoutScroll;
    public Text txtTitle;
    public Text txtTitle2;
    public Node objFirstItem;
    public Text txtTicket;
    public UIItemRow itemGridEpicMission;
    public Text txtLevels;
    public Node btnLockPlane;
    public Text txtLock;
    public Node unLockObject;
    public Animator m_UnLockAni;

    // The story itself. Its parts come in one after the other.
    public Node layoutDetail;
    public Group[] layers = [];
    public Text txtMissionTitle;
    public Text txtMissionDescription;
    public ScrollEpicDetailEx scrollDetailEx;
    public UIEpicMissionStageInfo[] stage = [];

    public EPIC_STAGE_GROUP_DATA Data { get; private set; } = null!;

    /// <summary>It has opened, and the player has not seen that yet.</summary>
    public bool IsNew { get; private set; }

    /// <param name="parent">Fills the screen.</param>
    /// <param name="open">Opens the poster.</param>
    /// <param name="canTell">One that has opened since the player was last here stays closed, to open before his eyes.</param>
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
        string name = Utility.GetString(group.StringID, data.strEpicStageGroup, isName: true),
            text = Utility.GetString(group.StringID, data.strEpicStageGroup);
        txtTitle.Value = txtMissionTitle.Value = name;
        txtTitle2.Value = txtMissionDescription.Value = text;
        txtLevels.Value = string.Join(" · ", stages.Select(static it => Utility.GetLodName(it.LevelType)));
        bg.Load(ResourceManager.TEXTURE_BATTELRECROD_PATH, $"{group.MainImage}.png", SpriteImageLoader.KeepSize, null);
        bool isCleared =
            NetworkManager
                .ins.userData.EpicStageGroupList.GetValueOrDefault($"{group.ID}")
                ?.StageList.GetValueOrDefault($"{stageData_Normal.Id}")
                ?.Clear == true;
        objFirstItem.SetActive(!isCleared);
        itemGridEpicMission.SetItems(
            data.dataReward.Preview(isCleared ? stageData_Normal.RewardGroupId : stageData_Normal.First_RewardGroupId)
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
                stage[i].SetData(stages[i], group);
        }
        var next = Array.Find(stage, static it => it.Node.IsActive && it.IsOpen && !it.IsClear);
        if (next != null)
            next.CallFor();
    }

    /// <summary>How often it can still be flown today.</summary>
    public void UpdateCharege()
    {
        int left = Entry.EntriesLeft;
        txtTicket.Value = Utility.Fill(Text.Strings("SM_EnterCount"), left);
        txtTicket.Color = Color.Named(left > 0 ? "paper" : "danger");
    }

    void IPageCard.SetAway(float away)
    {
        this.away = away;
        layoutTotal.Node.LocalScale = new Vector3(1 - away * SmallerAside, 1 - away * SmallerAside, 1);
    }

    /// <summary>Opens before the player's eyes, once.</summary>
    /// <returns>How long that takes.</returns>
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

    /// <summary>Without entries it offers more of them instead. The next poster has to be turned to first.</summary>
    public void ClickDetailView()
    {
        if (away > 0.5f)
            return;
        SoundManager.Instance.OrNull()?.UIPlaySound(SoundManager.PressSound);
        if (
            Entry is not { IsKnown: true, EntriesLeft: 0 } entry
            || LobbyManager.ins.uiCharge.CheckEntry(entry, Here, SendEpicPlayCharge)
        )
            open(this);
    }

    public void ClickLockPlane() => LobbyManager.ins.uiTooltip.Refuse(WhyClosed(stageData_Normal!));

    /// <summary>The poster fills the screen.</summary>
    /// <returns>How long that takes.</returns>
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
        scrollDetailEx.Play();
        return seconds;
    }

    /// <summary>It becomes a poster again. <see cref="Close"/> ends that.</summary>
    /// <returns>How long it takes.</returns>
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

    /// <summary>It is a poster, at once.</summary>
    public void Close()
    {
        foreach (
            var moved in (Node[])
                [layoutTotal.Node, mask.Node, layoutScroll.Node, .. layers.Select(static it => it.Node)]
        )
            Tween.Cancel(moved);
        scrollDetailEx.Stop();
        layoutTotal.Node.SetParent(Node, keepPlace: false);
        layoutTotal.Fill();
        mask.Fill();
        layoutScroll.SetActive(true);
        layoutScroll.Alpha = 1;
        layoutDetail.SetActive(false);
        for (int i = 0; i < layers.Length; i++)
            (layers[i].Alpha, layers[i].Rect.Anchored) = (0, homes![i] - Below);
    }

    /// <summary>What opens a stage that is still closed.</summary>
    internal static string WhyClosed(EPIC_STAGE_DATA stage) =>
        Utility.GetString(stage.StringId, PLAY_DATA.ins.strEpicStage, isCode: true);

    const float animationTime = 0.5f;
    const float LayerStep = 0.05f;
    const float SmallerAside = 0.1f;

    // Where the picture ends while it fills the screen: further up, so that the story has room.
    const float DetailTop = 245;
    const float DetailFoot = 436;
    static readonly Vector2 Below = new(0, 1000);

    Node detailParent;
    Action<UIEpicMissionItem> open = static _ => { };
    Vector2[]? homes;
    float away;

    /// <summary>How far the edges of its page lie from those of the screen.</summary>
    (Vector2 Low, Vector2 High) page;
    EPIC_STAGE_DATA? stageData_Normal;

    StageEntryFacts Entry => PlayMode.Of(PLAY_DATA.PLAYMODE.EPIC).EntryTo(stageData_Normal!.Id)!;

    BeforWindow Here => new(BeforWindow.WindowsName.Lobby_Epic, Data.ID, false);

    void SendEpicPlayCharge() => NetworkManager.ins.SendChargeEpicStage(Data, UpdateCharege);

    /// <summary>Who has flown it knows that it is open.</summary>
    bool WasSeen =>
        Preferences.Has(LocalBattleRecordData.EpicViewKey(Data.ID))
        || NetworkManager.ins.userData.EpicStageGroupList.ContainsKey($"{Data.ID}");

    /// <summary>Moves the edges of something that fills its parent.</summary>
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
