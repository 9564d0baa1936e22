using Vimra.Game;

namespace Vimra.Packer;

/// <summary>What screens and battles rely on beyond links that lead somewhere: rows can break it with no cell wrong by itself.</summary>
static class TableRules
{
    public static IEnumerable<string> FindFaults(PLAY_DATA data)
    {
        // Squads are graded by these shares of the recommended power, from "very hard" upwards.
        if (!Rises(new[] { 1, 2, 4, 5 }.Select(it => System(data, $"RecommendAPRate{it}"))))
            yield return "SystemValueData: RecommendAPRate1, 2, 4 and 5 must rise.";
        if (!Rises(Enumerable.Range(1, 5).Select(it => -System(data, $"ShipHpWarning_0{it}"))))
            yield return "SystemValueData: ShipHpWarning_01 to 05 must fall.";
        if (Charge(data, "ShipInitializeChargeId") != "ShipInitialize")
            yield return "SystemValueData: ShipInitializeChargeId is not the charge for resetting ships.";

        int[] levels = [.. data.dataGuildContribute.m_Dic.Keys];
        foreach (var shelf in data.dataGuildShopGoods.m_Dic.Values)
            if (shelf.GuildGoods.Any(it => !levels.Contains(it.Contribute)))
                yield return $"GuildShopGoodsData {shelf.GuildShopId}: Contribute is a level of GuildContributeData.";
        foreach (var reward in data.dataChallengeGroupReward.dic.Values)
            if (reward.Id % 10 is 1 or 2 or 3 && (reward.RankMin != reward.Id % 10 || reward.RankMax != reward.RankMin))
                yield return $"ChallengeGroupRewardData {reward.Id}: an id that ends so is shown as that place alone.";
    }

    static float System(PLAY_DATA data, string key) => data.dataSystem.GetValue(key);

    static string? Charge(PLAY_DATA data, string key) =>
        data.dataCharge.m_Indexdic.GetValueOrDefault((int)System(data, key))?.ChargeType.ToString();

    static bool Rises(IEnumerable<float> values)
    {
        float last = float.NegativeInfinity;
        foreach (float it in values)
        {
            if (it <= last)
                return false;
            last = it;
        }
        return true;
    }
}
