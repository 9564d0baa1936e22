/*
 * Puts sample content into widgets and lists, so that each has something to show when it stands
 * alone. Each table entry pairs a component type with an action; Fill walks the components of a
 * screen, Find picks the entry and the action is run on the component. The first entry whose type
 * fits wins, so one for a base class must stand after those for its subclasses. Entries read the
 * tables in PLAY_DATA.ins and the user in NetworkManager.ins, which must be filled by then, and
 * some overwrite that user's data.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

static partial class Samples
{
    static readonly string[] shipNames =
    [
        "Tern",
        "Gannet",
        "The one with the long name that nobody can read at once",
        "Plover",
        "Fulmar",
        "Avocet",
        "Skua",
        "Dunlin",
        "Petrel",
    ];

    /// <summary>
    /// Price tags take these in turn by Next(it) % prices.Length: tags 0 to 3 get one each, and tag
    /// 4 starts again with the first.
    /// </summary>
    static readonly Action<PriceTag>[] prices =
    [
        static it => it.SetData(RewardType.Cash, 80),
        static it => it.SetData(RewardType.Money, 960, 1200),
        static it => it.SetData(RewardType.Cash, 48_000_000),
        static it => it.SetData(RewardType.Money, 0),
    ];

    static readonly Sample[] widgets =
    [
        For<UILobbyTopShipInfo>(static it =>
        {
            it.Init();
            // The first widget of the class shows the first ship, the second the next. Nothing
            // wraps around here, so the user must have a ship for each widget, or ElementAt
            // throws.
            it.SetData(NetworkManager.ins.userData.ShipList.Keys.ElementAt(Next(it)));
        }),
        For<InputField>(static it =>
        {
            if (it.Name == "typing")
                it.Focus();
        }),
        For<UIPopupTermOption>(static it => it.SetData(PopupOption.Daily)),
        For<UIDropDown>(static it =>
        {
            // The pattern also fails on null, so a drop-down without a button or text is left
            // alone, as is one whose text is already set.
            if (it.btn.OrNull()?.txt.OrNull() is { Value.Length: 0 })
                it.AddBtn(["SM_Mail_New", "SM_Friend_AP", "SM_Friend_Nickname", "SM_Guild_LevelHigh"], 1);
        }),
        For<UIDiagram>(static it =>
            it.SetShipGraph(PLAY_DATA.ins.dataShip.dicGroup.Values.ElementAt(Next(it)), isClass: true)
        ),
        For<UILobbyItemIcon>(static it =>
        {
            // Icons in lists and popups are filled with them.
            if (it.Node.Parent?.Get<Canvas>() is not null)
                it.SetData(Rewards(1)[0]);
        }),
        For<UIImageLoader>(static it =>
        {
            // The gallery names pictures that come from the server otherwise.
            if (it.strImg.Contains('/'))
                it.rawImage!.Texture = Assets.LoadNow<Texture>("pictures/" + it.strImg);
        }),
        For<UIItemRow>(static it => it.SetItems(Rewards(it.Name == "one" ? 1 : 4))),
        For<PriceTag>(static it =>
        {
            // The fuel icon decides first, whatever the text. Next runs only in the last case, so
            // tags that are skipped use up no price.
            if (it.imgPrice.SpriteName == "icon/fuel")
                it.SetData(RewardType.PlayToken, 5);
            else if (it.txtPrice.Value.Length == 0 && it.GetAbove<UIPopupBase>() == null)
                prices[Next(it) % prices.Length](it);
        }),
        For<UIGoodsIconBgRect>(static it =>
        {
            bool isLacking = it.Name == "lacking";
            it.SetIcon(isLacking ? RewardType.Money : RewardType.PlayToken);
            it.SetRectSizeX(it.GetBelow<Text>()!.PreferredWidth, max: 400, gap: 92);
            if (isLacking)
                it.SetBgColor(Color.Named("danger"));
        }),
        For<UITextTypingEffect>(static it =>
            it.StartTypingAction(
                it.DialogText.Value is { Length: > 0 } words
                    ? words
                    : "Harbour control to Tern: your berth is clear. Keep to the left of the lamps and mind the tide."
            )
        ),
        For<UIStatsUpAlarm>(static it =>
        {
            it.ShowUpAlarm(StatCode.Add_Power, SideType.LightSide, 12.5f);
            it.ShowUpAlarm(StatCode.Add_Shield, SideType.DarkSide, -3);
        }),
        For<UIToastAlarm>(ShowToasts),
        For<ScrollEpic>(static it => it.Init(608, 3)),
        For<DragItem>(static it => it.Dropped.Add(place => it.Node.Position = place.Node.Position)),
        For<UITooltip>(static it =>
        {
            it.ShowTooltip("This opens at account level 5.");
            it.curSide = SideType.LightSide;
            it.preAP = 1;
            it.ShowAP(-300);
        }),
    ];

    /// <summary>Lists, by the kind of their cells.</summary>
    static readonly Sample[] lists =
    [
        ListOf<UIScrollItem>(static it =>
        {
            // A list that has an objEmpty gets no entries; the others get the names.
            it.ChangeItem(it.objEmpty == null ? shipNames : []);
            it.SetPosition(it.m_IsCenter ? 2 : 0);
        }),
        ListOf<UIItemThumbnail>(ShowPortraits),
        ListOf<UIItemPrefabListItem>(static it =>
            it.ChangeItem(
                PLAY_DATA
                    .ins.dataItem.dic.Values.Where(static it => it.Is_View != 0)
                    .Take(14)
                    .Select(static (it, i) => new P_ItemData { RecordID = $"{it.id}", Stack = 1 << i * 2 })
            )
        ),
        ListOf<UIItemCellListItem>(static it =>
            it.ChangeItem(
                Rewards(6)
                    .Append(Reward(RewardType.Item, SomeTape, 5))
                    .Select(static (it, i) => new UIItemCellListData(it, i % 2 * 40, i % 3 == 1))
            )
        ),
    ];

    /// <summary>
    /// Looked up at each read, so the item table is needed only once a list is filled. First throws
    /// if the table has no tape.
    /// </summary>
    static int SomeTape =>
        PLAY_DATA.ins.dataItem.dic.Values.First(static it => ITEM_DATA_LIST.IsDataTape(it.MainType, it.SubType)).id;

    /// <summary>
    /// The entry is keyed by the cell's type, because Find looks grids up by grid.cell. Fill still
    /// passes the grid itself to the action, so the cast holds only for entries in lists.
    /// </summary>
    static Sample ListOf<TCell>(Action<UIReuseGrid> fill)
        where TCell : UIReuseScrollViewCell => new(typeof(TCell), it => fill((UIReuseGrid)it));

    static void ShowToasts(UIToastAlarm toasts)
    {
        toasts.InputData(PLAY_DATA.ins.dataQuest.dic.GetAt(0).Key, TOAST_TYPE.Quest);
        toasts.InputData(PLAY_DATA.ins.dataShipMission.dic.GetAt(0).Key, TOAST_TYPE.ShipMission);
        toasts.StartCheckRoutine();
        // The message must be in place before CheckSystemMessage is called. Its end date is the
        // latest there is, so no date that a run sets lies beyond it.
        NetworkManager.ins.systemMsgData =
        [
            new()
            {
                GUID = "sample",
                EndDate = DateTime.MaxValue,
                LanguageList = { ["Default"] = "The relief of the outer planets begins tonight. Bring fuel." },
            },
        ];
        toasts.CheckSystemMessage();
    }

    static void ShowPortraits(UIReuseGrid grid)
    {
        var portraits = PLAY_DATA.ins.dataThumbnail.dic.Values;
        // Three ids get different states: 1 is the user's own portrait, 2 is selected below, and 3
        // has an entry in newThumbnail. These changes outlast the call.
        NetworkManager.ins.userData.Thumbnail = "1";
        NetworkManager.ins.userData.ThumbnailList = ["1", "2", "3"];
        NetworkManager.ins.newThumbnail["3"] = false;
        // Set before ChangeItem, so that cells made for the new items get it. The cell receives a
        // test instead of a fixed answer, so the result follows the item it is asked about.
        grid.Made = static it => ((UIItemThumbnail)it).IsSelected = static it => it.Id == 2;
        // The portraits are listed twice, so 10 of them give 20 entries, and id 2 is selected in
        // both halves.
        grid.ChangeItem(portraits.Concat(portraits));
    }
}
