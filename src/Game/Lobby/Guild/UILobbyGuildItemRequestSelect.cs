/*
 * Lists the items marked for guild requests and sends a request for the one chosen. SetList builds
 * the entries anew when the page is shown or the order changes. A click opens a popup whose
 * callback sends the request, and the answer leads to the ItemRequest page, where stepping back
 * leads as well.
 */
namespace Vimra.Game;

/// <summary>The list of items that the player can request from the guild, with the numbers that the player has.</summary>
public sealed class UILobbyGuildItemRequestSelect : UILobbyGuildPage
{
    public UIReuseGrid grid;
    public UIDropDown sortDropDown;

    public override UILobbyGuild.GuildContent Content => UILobbyGuild.GuildContent.ItemRequestSelect;

    public override UILobbyGuild.GuildContent Before => UILobbyGuild.GuildContent.ItemRequest;

    public override void Init()
    {
        base.Init();
        sortDropDown.AddBtn(ItemOrders.Names);
        sortDropDown.Change.Add(_ => SetList());
        grid.Made = it => ((UIGuildItemCell)it).Clicked = OnClickItem;
    }

    public override void Show()
    {
        base.Show();
        sortDropDown.Select((int)ItemOrder.MostFirst);
        SetList();
    }

    void SetList()
    {
        // Made from the table of items and not from the player's own, so items that the player has
        // none of can be requested, too.
        P_ItemData[] items =
        [
            .. PLAY_DATA
                .ins.dataItem.dic.Values.Where(static it => it.Is_GuildRequest)
                .Select(static it => new P_ItemData { RecordID = $"{it.id}", Stack = Utility.GetItemCount(it.id) }),
        ];
        grid.ChangeItem(((ItemOrder)sortDropDown.curSel).Sort(items));
        grid.PlayIntro();
    }

    void OnClickItem(P_ItemData chosen)
    {
        if (!PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(chosen.RecordID), out var row))
            return;
        LobbyManager.ins.uiGuildContentPopup.ShowItem(
            "SM_GuildSupport_RequestTitle",
            "SM_GuildSupport_RequestText",
            "SM_GuildSupport_RequestBtn",
            row,
            chosen.Stack,
            requests: Math.Max(1, row.GuildRequestCount),
            () =>
                NetworkManager.ins.SendGuildRequestItem(
                    chosen.RecordID,
                    _ =>
                    {
                        // The player may have left the page before the answer comes, and must not
                        // be pulled back then.
                        if (IsOpen)
                            Screen.ShowContent(UILobbyGuild.GuildContent.ItemRequest);
                    }
                )
        );
    }
}
