using Vimra.Game;
using Vimra.Server;

namespace Vimra.Packer;

// How the player spends all income.
sealed partial class Career
{
    /// <summary>The case for crystals that holds ships of the side that flies.</summary>
    static int CaseOfSide =>
        Tables.dataShop.dic.Values.First(it => it.TabId == ShopTabType.LuckyBox && it.Side == Tables.PLAY_SIDE).Id;

    /// <summary>The case for credits, with materials for ships.</summary>
    static int CaseOfMaterials =>
        Tables
            .dataShop.dic.Values.First(it => it.TabId == ShopTabType.LuckyBox && it.Sell_CoinType == RewardType.Money)
            .Id;

    /// <summary>
    /// Fetches all rewards, and puts them into the ships that fly: a new grade first, then the cheapest improvement.
    /// </summary>
    /// <returns>The number of improvements.</returns>
    int SpendIncome()
    {
        ClaimRewards();
        while (TrySend(new C2S_BuyShop { RecordID = $"{CaseOfSide}", Count = 1 })) { }
        int improvements = 0;
        while (true)
        {
            improvements += TakeGrades(out bool isSaving);
            if (isSaving)
                return improvements;
            if (PossibleUpgrades().OrderBy(it => it.Cost).Any(it => TrySend(it.Request)))
                improvements++;
            else if (!TrySend(new C2S_BuyShop { RecordID = $"{CaseOfMaterials}", Count = 1 }))
                return improvements;
        }
    }

    /// <summary>Takes the grades that are ready, and returns their number.</summary>
    /// <param name="isSaving">Whether only the credits for one are missing: then all credits are saved for it.</param>
    int TakeGrades(out bool isSaving)
    {
        int taken = 0;
        foreach (var ship in Flying.ToArray())
        {
            var row = Tables.dataShip.dic[Utility.ToId(ship.RecordID)];
            if (
                Tables.dataShip.GetGrupGradeData(row.ShipGroupId, row.Grade + 1) is not { } next
                || ship.Level < next.Condition_ShipLevel
                || !Data.ItemList.Values.Any(it =>
                    it.RecordID == $"{next.TapeDriveItemId}" && it.Stack >= next.TapeDriveItemCount
                )
            )
                continue;
            isSaving = !TrySend(new C2S_ShipGradeUp { GroupID = row.ShipGroupId });
            if (isSaving)
                return taken;
            taken++;
        }
        isSaving = false;
        return taken;
    }

    /// <summary>All improvements of the ships that fly, with their costs. The server refuses those that aren't ready.</summary>
    IEnumerable<(int Cost, object Request)> PossibleUpgrades()
    {
        foreach (var ship in Flying)
        {
            var row = Tables.dataShip.dic[Utility.ToId(ship.RecordID)];
            foreach (var log in Tables.dataItem.dic.Values)
                if (ITEM_DATA_LIST.IsShipLevelUpItem(log.MainType, log.SubType))
                    yield return (
                        ship.Level,
                        new C2S_ShipExpUp
                        {
                            RecordID = ship.RecordID,
                            ItemRecordID = $"{log.id}",
                            Stack = 1,
                        }
                    );
            foreach (var (skill, level) in ship.SkillList)
                if (Shipyard.SkillLevels(row.ShipGroupId, skill).ElementAtOrDefault(level - 1) is { } step)
                    yield return (step.Cost, new C2S_ShipSkillUp { RecordID = ship.RecordID, SkillRecordID = skill });
            var parts = Tables.dataShipParts.m_Dic[row.ShipGroupId];
            for (int part = 0; part < parts.Count; part++)
                yield return (
                    parts[part][ship.Parts[part] - 1].Cost,
                    new C2S_ShipPartsUp
                    {
                        RecordID = ship.RecordID,
                        TabID = part + 1,
                        CurPartsLevel = ship.Parts[part],
                    }
                );
        }
    }
}
