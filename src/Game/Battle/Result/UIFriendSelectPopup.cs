/*
 * Offers a list of companions and sends the retry with the one picked. Show drops the previous
 * pick and fills the list, twice if the passerby has to be requested. The list reports a pick into
 * m_SelectListParty, which ClickRetry reads.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The choice of another companion, before a stage is flown once more.</summary>
[SceneSingleton]
public sealed class UIFriendSelectPopup : UIPopupBase
{
    public CompanionList list;
    public PriceTag price;

    public void Show(SideType side, int era, StageEntryFacts entry)
    {
        m_SelectListParty = null;
        Show();
        price.SetData(entry.Coin, entry.Price, entry.FullPrice);
        if (PLAY_DATA.ins.GetPasserby(side, era) is { } known)
            ShowParty(known);
        else
        {
            // Fills the list without a passerby at once, so that it doesn't wait for the answer.
            ShowParty(null);
            NetworkManager.ins.SendPasserby(RecommendType.Stage, side, Math.Max(0, era), ShowParty);
        }

        void ShowParty(P_RecommendData? passerby)
        {
            // An answer that comes after closing is dropped. Otherwise the id of a pick made
            // meanwhile goes back into the refilled list.
            if (IsOpen)
                list.Show(
                    new(
                        RecommendType.Stage,
                        side,
                        era,
                        passerby?.UserData,
                        m_SelectListParty?.m_UserSimpleData._id ?? ""
                    ),
                    chosen => m_SelectListParty = chosen
                );
        }
    }

    /// <summary>
    /// Without a pick this sends "", None and -1; a pick without a ship also gives -1.
    /// </summary>
    public void ClickRetry() =>
        InputLock.HoldUntilAnswered(
            this,
            PlayMode.Now.SendRetry(
                m_SelectListParty?.m_UserSimpleData._id ?? "",
                m_SelectListParty?.m_PartyType ?? EPartyType.None,
                m_SelectListParty?.Ship?.id ?? -1
            )
        );

    protected override void CreateList() => list.Init(static why => Box?.Show(why, null), MayTake);

    FriendSelectListData? m_SelectListParty;

    static IMessageBox? Box => NetworkConnector.ins.popup;

    static bool MayTake(Action follow)
    {
        // Points equal to the maximum already count as full: the result is false, and follow is
        // left to the question.
        if (NetworkManager.ins.userData.SocialPoint < PLAY_DATA.ins.dataSystem.GetMaxFriendPoint())
            return true;
        Box?.ShowSelect(Text.Strings("SM_FriendPoitnMaxNotGo"), follow, null, "");
        return false;
    }
}
