using System.Globalization;

namespace Vimra.Game;

// Requests about the quests of the guild.
public sealed partial class NetworkManager
{
    /// <param name="callback">Runs when the quests have come.</param>
    public RequestInfo? SendGuildQuestList(Action? callback = null) =>
        Send<S2C_GuildQuestList>(
            new C2S_GuildQuestList(),
            reply =>
            {
                PLAY_DATA.ins.guildQuestList = reply.QuestList;
                callback?.Invoke();
            }
        );

    /// <summary>Completes quests of the guild.</summary>
    /// <param name="done">Gets what guild and player have gained by it.</param>
    public void SendGuildQuest(List<string> questIds, Action<List<P_RewardedData>> done) =>
        Send<S2C_GuildQuest>(
            new C2S_GuildQuest { QuestIds = questIds },
            reply =>
            {
                var data = PLAY_DATA.ins;
                List<P_RewardedData> gains = [];
                if (data.pGuildData is { GuildData: { } before } mine && reply.GuildData is { } now)
                {
                    // Computed before the new values replace the old ones.
                    gains.Add(Gain(RewardType.GuildExp, now.Exp - before.Exp));
                    gains.Add(Gain(RewardType.GuildContributionPoint, reply.Contrib - mine.Contrib));
                    mine.GuildData = now;
                    mine.Contrib = reply.Contrib;
                    mine.QPoint = reply.QuestPoint;
                }
                data.guildQuestList = reply.QuestList;
                done(gains);
                SendGuild();
            }
        );

    /// <summary>Takes rewards for the guild's quest points.</summary>
    public void SendGuildQuestReward(List<int> rewardIds, Action done) =>
        Send<S2C_GuildQuestReward>(
            new C2S_GuildQuestReward { RewardIds = rewardIds },
            reply =>
            {
                PLAY_DATA.ins.pGuildData?.QRewarded = reply.QRewarded;
                SetRewardData(reply.RewardList);
                done();
                ShowRewardData(reply.RewardList);
                SendGuild();
            }
        );

    static P_RewardedData Gain(RewardType type, int count) =>
        new()
        {
            Type = type,
            RecordID = Utility.GetRecoridID(type).ToString(CultureInfo.InvariantCulture),
            Stack = count,
        };
}
