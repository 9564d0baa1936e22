/*
 * Runs each kind of gift through the same path: ask, let the server agree with a reward of 70
 * money, then check the note, the credit and the popup. What differs between gifts is held in Gift
 * records as functions, and Gifts hands them to one theory. ShownRewards has to be on a node
 * before the answer arrives, as it counts how often rewards are shown. One further test covers a
 * present that is credited but not shown.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Gifts that the player collects. Each is noted, so that nobody can take it twice.</summary>
public sealed class GiftTests : NetTest
{
    /// <summary>A gift: its request, the reply with some rewards, and whether it is noted as taken.</summary>
    public sealed record Gift(
        string Name,
        Action<NetworkManager> Ask,
        Func<List<P_RewardedData>, object> Reply,
        Func<NetworkManager, bool> IsTaken
    )
    {
        /// <summary>
        /// Gives the test case a readable name; a record would otherwise print all its members,
        /// functions included.
        /// </summary>
        public override string ToString() => Name;
    }

    static readonly DateTime day = new(2030, 5, 5);

    /// <summary>
    /// The functions take the hub and the rewards as arguments, because this list is static and
    /// can't reach what a test instance sets up. For each gift the request, the reply and the note
    /// use the same key. A new kind of gift needs no more than another entry here.
    /// </summary>
    public static TheoryData<Gift> Gifts =>
        [
            new(
                "for time in the game",
                static hub => hub.SendPlayTimeReward([1]),
                static rewards => new S2C_PlayTimeReward { RewardList = rewards, PlayTimeReward = [1] },
                static hub => hub.userData.DailyData.PlayTimeReward.Contains(1)
            ),
            new(
                "for some hours of the day",
                static hub => hub.SendLoginTimeEventReward(),
                static rewards => new S2C_LoginTimeEventReward { RewardedList = rewards, LoginTimeEventDate = day },
                static hub => hub.userData.LoginTimeEventDate == day
            ),
            new(
                "for a side's power",
                static hub => hub.SendAPReward(3, static () => { }),
                static rewards => new S2C_APReward
                {
                    RewardedList = rewards,
                    APRewardData = new() { Dark = "3" },
                },
                static hub => hub.userData.APRewardData.GetLastReward(SideType.DarkSide) == "3"
            ),
            new(
                "for spent crystals",
                static hub => hub.SendCrystalGageReward(4),
                static rewards => new S2C_CrystalReward { RewardedList = rewards, CrystalRewardList = ["4"] },
                static hub => hub.userData.ShopData.CrystalRewardList.Contains("4")
            ),
            new(
                "for a collection of ships",
                static hub => hub.SendRewardCollectionShipGroup(6, 1),
                static rewards => new S2C_CollectionGroupReward
                {
                    RewardedList = rewards,
                    CollectionGroupList = new() { ["6"] = [1] },
                },
                static hub => hub.userData.CollectionGroupList.ContainsKey("6")
            ),
            new(
                "for a collection of cards",
                static hub => hub.SendBoostCollectionGroupReward(7, 1),
                static rewards => new S2C_BoostCollectionGroupReward
                {
                    RewardedList = rewards,
                    BoostCollectionGroupList = new() { ["7"] = [1] },
                },
                static hub => hub.userData.CollectionBoostGroupList.ContainsKey("7")
            ),
            new(
                "for a mission of the collection",
                static hub => hub.SendCollectionMission("8"),
                static rewards => new S2C_CollectionMissionReward
                {
                    RewardedList = rewards,
                    CollectionMissionList = new() { ["8"] = [1] },
                },
                static hub => hub.userData.CollectionMissionList.ContainsKey("8")
            ),
            new(
                "for invited friends",
                static hub => hub.SendInviteReward(9),
                static rewards => new S2C_InviteReward { Rewarded = rewards, InviteReward = [9] },
                static _ => PLAY_DATA.ins.dataFriend.CompleteInviteReward(9)
            ),
        ];

    sealed class ShownRewards : Component, IRewardPopup
    {
        public int Count;

        /// <summary>
        /// Counts calls and not items, so a gift that opens the popup twice would be noticed even
        /// with the right rewards.
        /// </summary>
        public void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS) => Count++;

        public void SetRestInMail() { }
    }

    readonly ShownRewards shown;

    public GiftTests() => shown = new Node("rewards").Add<ShownRewards>();

    /// <summary>
    /// Expects that the request has been made already. The first Step gives it time to go out,
    /// since Agree needs something to answer, and the second lets the reply take effect. The amount
    /// travels as text in Object.
    /// </summary>
    void Answer(Func<List<P_RewardedData>, object> reply)
    {
        Step();
        Server.Agree(reply([new() { Type = RewardType.Money, Object = "70" }]));
        Step();
    }

    [Theory, MemberData(nameof(Gifts))]
    public void A_gift_is_noted_credited_and_shown(Gift gift)
    {
        gift.Ask(Hub);
        Answer(gift.Reply);
        Assert.True(gift.IsTaken(Hub));
        // The account begins without money, so exactly 70 shows that the reward was credited once
        // and not twice.
        Assert.Equal(70, Hub.userData.Money);
        Assert.Equal(1, shown.Count);
    }

    [Fact]
    public void The_present_of_an_event_is_not_shown_again_as_it_has_been_in_sight_before()
    {
        Hub.SendAlwaysEventReward("5");
        // The history in the reply is what marks the present as taken. The money has to arrive all
        // the same, though the popup stays shut.
        Answer(static rewards => new S2C_AlwaysEventReward { RewardedList = rewards, AlwaysEventHistory = ["5"] });
        Assert.Contains("5", Hub.ExtraData.AlwaysEventHistory);
        Assert.Equal(70, Hub.userData.Money);
        Assert.Equal(0, shown.Count);
    }
}
