using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

static partial class Samples
{
    /// <summary>One of the looks that a ship's card can have.</summary>
    sealed record ShipForm(Action<UIShipCardData> Set, bool IsOwned = true);

    // Each card of a row in the gallery shows the next form.
    static readonly ShipForm[] shipForms =
    [
        new(static it => it.IsSelect = true),
        new(static it => (it.IsNew, it.IsBubble) = (true, true)),
        new(static it => (it.IsGet, it.dateTapeNowCnt, it.dateTapeMaxCnt) = (true, 30, 30), IsOwned: false),
        new(static it => it.IsTextNotFound = true, IsOwned: false),
        new(static it => (it.IsDateTape, it.dateTapeNowCnt, it.dateTapeMaxCnt) = (true, 41, 40)),
    ];

    static readonly Action<UILobbyBoostCard>[] boostForms =
    [
        static it => it.SetDataServerID("1"),
        static it => it.SetDataRecordID(it.data!.Id, isSelect: true),
        static it => it.SetDataServerID("2"),
        static it => it.SetDataServerID("3"),
        static it => it.IsSelect(isCancel: false),
        static it => it.SetCount(12),
        static it =>
        {
            it.IS_SHOP_BTN = true;
            it.SetDataRecordID(it.data!.Id, isSelect: true);
        },
        static it => it.SetGrayMaterial(true),
    ];

    static readonly Sample[] cards =
    [
        For<UILobbyShipCard>(static it =>
        {
            // Cells of lists have their own.
            if (it.Name == "ship")
                return;
            int number = Next(it) % shipForms.Length;
            var (form, ship) = (shipForms[number], Ship(number));
            var data = new UIShipCardData(ship, form.IsOwned ? OwnShip(ship) : null);
            form.Set(data);
            it.SetDataScroll(data);
        }),
        For<UILobbyShipCardM>(static it =>
        {
            // In turn the leader, another ship of the player, a new one that isn't his yet, and a locked one.
            int form = Next(it) % 4;
            var marks = new SquadMarks(IsLeader: form == 0, HasBuff: false, IsOfEra: false, IsResting: form == 3);
            it.SetData(Ship(form + 2).id, isUserShip: form < 2, marks: marks);
            it.objNew.SetActive(form == 2);
        }),
        For<UILobbyShipCardMini>(static it =>
        {
            int form = Next(it) % 3;
            it.SetData(Ship(form + 5).id);
            it.objCheck.SetActive(form == 1);
        }),
        For<UILobbyShipNameInfo>(static it => it.SetShipInfo(Ship(4))),
        For<UILobbyBoostCard>(static it =>
        {
            // Cards in lists and popups are filled with them.
            if (it.GetAbove<UIReuseScrollViewCell>() is not null || it.GetAbove<UIPopupBase>() is not null)
                return;
            int form = Next(it) % boostForms.Length;
            it.IS_EQUIP = it.IS_NEW = it.IS_UPGRADE = true;
            it.IS_SHOP_BTN = false;
            // All five grades have their turn: they follow each other by their ids.
            it.SetDataRecordID(PLAY_DATA.ins.dataBoostCard.dicGroup.Values.ElementAt(form).Id + form % 5);
            boostForms[form](it);
        }),
        For<UILobbyBoostCardList>(static it => it.SetData(PLAY_DATA.ins.alram.boostGroupList.First(), 0)),
        For<UIBoostCardInfo>(static it =>
            it.SetData(PLAY_DATA.ins.dataBoostCard.dicGroupList.Values.ElementAt(2)[Next(it) % 3 + 1])
        ),
        For<UILobbyBoostCardMini>(static it =>
        {
            // Cards in a row of a list have been filled with it.
            if (it.GetAbove<UIBoostCardInfo>() is not null)
                return;
            int form = Next(it) % 3;
            it.SetData(form + 1, form * 2 + 1);
            it.SetComplete(form > 0, form > 1);
        }),
    ];

    static SHIP_DATA Ship(int number) => PLAY_DATA.ins.dataShip.dicGroup.Values.ElementAt(number);

    static P_ShipData? OwnShip(SHIP_DATA ship) => NetworkManager.ins.userData.FindShip(ship.id);
}
