namespace Vimra.Game;

// Requests about the life in a guild: its shop, skills, donations, wanted items, lent ships and chat.
public sealed partial class NetworkManager
{
    /// <summary>Asks for the player's goods in the guild's shop.</summary>
    /// <param name="done">Gets the goods. If their time is over already, the clock is wrong: it is set, and this doesn't
    /// run.</param>
    public RequestInfo? SendGuildShopList(Action<S2C_GuildShopList> done) =>
        Send<S2C_GuildShopList>(
            new C2S_GuildShopList(),
            reply =>
            {
                if (reply.NextResetTime < GetCurrentTime())
                    SendServerTime();
                else
                    done(reply);
            }
        );

    /// <summary>Pays for other goods in the guild's shop.</summary>
    public void SendGuildShopListRefresh(Action<S2C_GuildShopList> done) =>
        Send<S2C_GuildShopRefresh>(
            new C2S_GuildShopRefresh(),
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                done(reply);
            }
        );

    /// <summary>Raises the shop by a level, for the guild's money.</summary>
    public void SendGuildShopListUpGrade(Action<S2C_GuildShopUp> done) =>
        Send<S2C_GuildShopUp>(
            new C2S_GuildShopUp(),
            reply =>
            {
                if (PLAY_DATA.ins.pGuildData?.GuildData is { } guild)
                {
                    guild.Money = reply.Money;
                    guild.ShopLev = reply.ShopLev;
                }
                Screens.Publish(ScreenEvent.Guild);
                done(reply);
            }
        );

    /// <param name="valueIndex">The good's place in the shop.</param>
    public void SendGuildShopListBuy(int valueIndex, Action<S2C_GuildShopBuy> done) =>
        Send<S2C_GuildShopBuy>(
            new C2S_GuildShopBuy { Index = valueIndex },
            reply =>
            {
                SetRewardData(reply.Pay, valueRefresh: true);
                SetRewardData(reply.RewardedList);
                done(reply);
            }
        );

    /// <summary>Unlocks a skill of the guild, for the guild's money.</summary>
    public void SendGuildSkillUnlock(int id) =>
        Send<S2C_GuildSkillUnlock>(
            new C2S_GuildSkillUnlock { GuildSkillRecordID = $"{id}" },
            reply =>
            {
                if (PLAY_DATA.ins.pGuildData?.GuildData is { } guild)
                {
                    guild.SkillList = reply.SkillList;
                    guild.Money = reply.GuildMoney;
                }
                PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
                Screens.Publish(ScreenEvent.Guild);
            }
        );

    /// <summary>Gives credits, or an item, to the guild.</summary>
    /// <param name="money">0 for an item.</param>
    /// <param name="itemRecordId">"0" for credits.</param>
    public void SendGuildDonation(int money, string itemRecordId, int itemStack, Action done) =>
        Send<S2C_GuildDonation>(
            new C2S_GuildDonation
            {
                Money = money,
                ItemRecordID = itemRecordId,
                ItemStack = itemStack,
            },
            reply =>
            {
                if (PLAY_DATA.ins.pGuildData is { GuildData: { } guild } mine)
                {
                    guild.Money = reply.GuildMoney;
                    guild.Exp = reply.GuildExp;
                    mine.Contrib = reply.GuildContrib;
                }
                userData.DailyData.GuildDonationMoney += money;
                userData.DailyData.GuildDonationItem += itemStack;
                SetRewardData(reply.Donation, valueRefresh: true);
                Screens.Publish(ScreenEvent.Guild);
                done();
                // The guild may have reached its next level.
                SendGuild();
            }
        );

    /// <summary>Asks for the items that members want.</summary>
    public RequestInfo? SendGuildRequestList(Action<List<P_GdWantedItem>> done, bool valueLoading = true) =>
        Send<S2C_GuildWantedItem>(new C2S_GuildWantedItem(), reply => done(reply.List), valueLoading: valueLoading);

    /// <summary>Asks the members for an item.</summary>
    public void SendGuildRequestItem(string itemId, Action<List<P_GdWantedItem>> done) =>
        Send<S2C_GuildItemWant>(
            new C2S_GuildItemWant { Itemid = itemId },
            reply =>
            {
                PLAY_DATA.ins.pGuildData?.WantCool = reply.WantCool;
                done(reply.List);
            }
        );

    /// <summary>Gives a member one piece of a wanted item.</summary>
    public void SendGuildSupprotItem(string userID, string itemId, Action<List<P_GdWantedItem>> done) =>
        Send<S2C_GuilditemGive>(
            new C2S_GuildItemGive { UserID = userID, ItemID = itemId },
            reply =>
            {
                SetRewardData(reply.Cost, valueRefresh: true);
                done(reply.List);
            }
        );

    /// <summary>Withdraws the player's request for an item.</summary>
    public void SendGuildRequestCancel(string itemId, Action<List<P_GdWantedItem>> done) =>
        Send<S2C_GuildItemWantCancel>(new C2S_GuildItemWantCancel { Itemid = itemId }, reply => done(reply.List));

    /// <summary>Lends the guild a ship. If it is lent already, the request only updates what it has earned.</summary>
    public void SendGuildShareShipChange(string shipID, Action<S2C_GuildShipShare> done) =>
        Send<S2C_GuildShipShare>(
            new C2S_GuildShipShare { ShipID = shipID },
            reply =>
            {
                PLAY_DATA.ins.pGuildData?.ShareShip = reply;
                Screens.Publish(ScreenEvent.Guild);
                done(reply);
            },
            valueLoading: false
        );

    /// <summary>Takes the credits that the lent ship has earned.</summary>
    /// <param name="isShare">Whether to take the credits for the time since it was lent, or those for its flights.</param>
    public void SendGuildShareShipGetReward(bool isShare, Action done) =>
        Send<S2C_GuildShipShareReward>(
            new C2S_GuildShipShareReward { IsShare = isShare },
            reply =>
            {
                if (!isShare)
                    userData.DailyData.GuildShipSupport += PLAY_DATA.ins.pGuildData?.ShareShip?.SupCount ?? 0;
                SetRewardData(reply.Reward, valueRefresh: true);
                if (reply.Reward is { } reward)
                    ShowRewardData([reward]);
                done();
            }
        );

    /// <summary>Asks for the lines of the guild's chat that follow a known one, without a loading indicator.</summary>
    /// <param name="idx">The id of the last known line; 0 for none.</param>
    /// <returns>The request, so that the caller can go on asking after its <c>OnLost</c>.</returns>
    public RequestInfo? SendGuildChatList(long idx, Action<List<P_GdChatData>> done)
    {
        var info = Send<S2C_GuildChatList>(
            new C2S_GuildChatList { ChatID = idx },
            reply => done(reply.ChatList),
            valueLoading: false
        );
        info?.IsQuiet = true;
        return info;
    }

    /// <summary>Sends a line to the guild's chat. The reply brings all lines since the known one.</summary>
    public RequestInfo? SendGuildChat(long idx, string msg, Action<List<P_GdChatData>> done) =>
        Send<S2C_GuildChat>(new C2S_GuildChat { ChatID = idx, Mesg = msg }, reply => done(reply.ChatList));
}
