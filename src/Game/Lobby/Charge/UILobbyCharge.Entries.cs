using Vimra.Engine;

namespace Vimra.Game;

// The check before a stage of any kind is entered.
public sealed partial class UILobbyCharge
{
    /// <summary>
    /// Whether the player can enter now. If not, this offers what the player lacks, or tells why the stage is closed.
    /// </summary>
    /// <param name="here">The window to which the player returns from the shop and the inventory.</param>
    /// <param name="buyEntries">Buys the entries of today again.</param>
    /// <param name="whyNot">The key of another reason to refuse; empty for none.</param>
    public bool CheckEntry(StageEntryFacts entry, BeforWindow here, Action buyEntries, string whyNot = "")
    {
        if (!UILobbyMaxValue.CheckInven(MoveInventory, here))
            return false;
        if (whyNot.Length > 0)
        {
            LobbyManager.ins.uiTooltip.ShowTooltipSystem(whyNot);
            return false;
        }
        switch (entry.State)
        {
            case StageEntry.Open:
                return true;
            case StageEntry.NeedsFuel:
                Show(entry.Coin, MoveToShop, isShort: true);
                break;
            case StageEntry.NeedsEntries:
                uiLobbyStagePopup.SetStagePlayCountCharge(
                    entry,
                    () => Charge(entry.Charge!, entry.Charged + 1, buyEntries, MoveToShop)
                );
                break;
            default:
                // Two reasons can have the same words.
                if (string.Join('\n', WhyClosed(entry).Select(Text.Strings).Distinct()) is { Length: > 0 } why)
                    LobbyManager.ins.uiTooltip.Refuse(why);
                break;
        }
        return false;

        void MoveToShop() => PLAY_DATA.ins.AddBeforeWindowMove(here);
    }

    static IEnumerable<string> WhyClosed(StageEntryFacts entry)
    {
        if (entry.State.HasFlag(StageEntry.NoEntries))
            yield return "SM_DailyInitializationNot";
        if (entry.State.HasFlag(StageEntry.NoFuel))
            yield return entry.Charge is { ChargeLimitCount: > 0 } ? "SM_ChargeNot" : "SM_ChargeNotUsed";
    }
}
