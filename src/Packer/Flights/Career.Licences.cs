using Vimra.Game;
using Vimra.Server;

namespace Vimra.Packer;

// Licences, which open later chapters.
sealed partial class Career
{
    // Whether all income goes into the ships for the next licence.
    bool seeksLicence;

    /// <summary>The next flight for a licence; null if none is open, or if its first ship is missing.</summary>
    int? licenceFlight;

    /// <summary>Takes the next flight for a licence, if one is open.</summary>
    public void FlyForLicence()
    {
        if (licenceFlight is { } next)
            Fly($"{PLAY_DATA.PLAYMODE.LICENSE_STAGE}:{next}", firstSeed + ++Flights, nameof(C2S_LicenseStageEnd));
    }

    int? NextLicenceFlight() =>
        OpenLicence is { } licence && ShipsOf(licence.EraType).Any()
            ? Tables
                .dataLicenseStageData.dicGroup[licence.Id]
                .Find(it => it.Id > Utility.ToId(Data.LicenseStageList.GetValueOrDefault($"{licence.Id}")))
                ?.Id
            : null;

    /// <summary>The licence that the side that flies can earn now, or as soon as it has the first ship for it.</summary>
    LICENSE_DATA? OpenLicence =>
        Tables
            .dataLicenseData.dicSide[Tables.PLAY_SIDE]
            .Find(it =>
                !Data.LicenseList.Contains($"{it.Id}")
                && LICENSE_DATA_LIST.IsConditionCheck(it, Data, withoutShip: true)
            );

    /// <summary>
    /// Gives all stars of a chapter. Its last reward is the first ship for the next licence, and the pilot doesn't fly for stars
    /// as players do.
    /// </summary>
    void TakeAllStars(int chapter)
    {
        var context = new RequestContext(store, store.Find(userId), now);
        CampaignAnswers.ClearChapter(context, Tables.dataStageGroup.m_GroupDic[chapter]);
        store.Keep(context.Account);
        store.Store();
    }
}
