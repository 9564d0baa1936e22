using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup with the details of a planet: its rewards, and the player's part in it.</summary>
public sealed class PlanetSupportPopupInfo : UIPopupBase
{
    public Image imgPlanet;
    public Text txtTitle;

    /// <summary>The English name, if the player's language has another one.</summary>
    public Text txtTitle_us;
    public Image imgSide;
    public UILobbyItemIcon miningReward;
    public ScrollView scroll;

    /// <summary>The values that are the same for all players.</summary>
    public PlanetSupportPopupInfoSlotValue[] planetInfos = [];

    /// <summary>The player's ships on the planet.</summary>
    public UILobbyShipCardMini[] cards = [];
    public Text txtNobody;

    /// <summary>The player's own values.</summary>
    public PlanetSupportPopupInfoSlotValue[] states = [];

    public void Show(PLANET_SUPPORT_DATA planet)
    {
        tData = planet;
        base.Show();
        scroll.Offset = default;
        imgPlanet.SpriteName = planet.Icon;
        txtTitle.Value = ReliefSeason.NameOf(planet);
        txtTitle_us.Value = ReliefSeason.EnglishNameOf(planet);
        miningReward.SetData(P_RewardData.Of(planet.RewardType1, planet.RecordId1, 0));
        Fill();
    }

    protected override void CreateList() => NetworkManager.Screens.Subscribe(ScreenEvent.PlanetSupport, this, Fill);

    protected override void OnUpdate()
    {
        int second = (int)Time.Now;
        if (!IsOpen || second == lastSecond)
            return;
        lastSecond = second;
        ReliefSeason.Mine();
        foreach (var it in states)
            it.SetValueData(tData!);
    }

    PLANET_SUPPORT_DATA? tData;
    int lastSecond;

    void Fill()
    {
        if (!IsOpen || tData is not { } planet)
            return;
        var own = ReliefSeason.PlanetOf(planet);
        ReliefLook.Show(imgSide, own?.Side ?? SideType.All);
        txtNobody.SetActive(own is null);
        ReliefLook.ShowSquad(cards, own);
        foreach (var it in planetInfos)
            it.SetValueData(planet);
        foreach (var it in states)
            it.SetValueData(planet);
    }
}

/// <summary>A line with one value of a planet.</summary>
public sealed class PlanetSupportPopupInfoSlotValue : Component
{
    public enum MiningInfoType
    {
        none,
        miningRewardName,
        stack,
        maxStack,
        recommendScore,
        squadScore,
        miningStack,
        miningMaxStack,
        contributionScore,
        missionClearCount,
        planetTime,
        max,
    }

    public MiningInfoType type;
    public Text txtDesc;
    public Text txtValue;

    /// <summary>Shows the value of a planet. It is a dash if the player would have to support the planet for it.</summary>
    public void SetValueData(PLANET_SUPPORT_DATA planet)
    {
        txtDesc.Value = Utility.GetString(labels.GetValueOrDefault(type), PLAY_DATA.ins.strUI);
        txtValue.Value = type switch
        {
            MiningInfoType.miningRewardName => GiftsOf(planet),
            MiningInfoType.stack => GiftOf(TimeSpan.FromSeconds(planet.RewardGetTime), planet.Stack1),
            MiningInfoType.maxStack => $"{planet.MaxStack:#,0}",
            MiningInfoType.recommendScore => $"{planet.RecommendPoint:#,0}",
            _ => ReliefSeason.PlanetOf(planet) is { } own ? ValueOf(planet, own) : "-",
        };
    }

    // The ids of the texts.
    static readonly Dictionary<MiningInfoType, int> labels = new()
    {
        [MiningInfoType.miningRewardName] = 10271,
        [MiningInfoType.stack] = 10273,
        [MiningInfoType.maxStack] = 10274,
        [MiningInfoType.recommendScore] = 10272,
        [MiningInfoType.squadScore] = 10277,
        [MiningInfoType.miningStack] = 10281,
        [MiningInfoType.miningMaxStack] = 10282,
        [MiningInfoType.contributionScore] = 10278,
        [MiningInfoType.missionClearCount] = 10279,
        [MiningInfoType.planetTime] = 10280,
    };

    /// <summary>The planet's rewards with their amounts. There are one or two.</summary>
    static string GiftsOf(PLANET_SUPPORT_DATA planet)
    {
        string first = UILobbyItemIcon.AmountOf(planet.RewardType1, $"{planet.RecordId1}", planet.Stack1);
        return planet.RewardType2 == RewardType.None
            ? first
            : $"{first} · {UILobbyItemIcon.AmountOf(planet.RewardType2, $"{planet.RecordId2}", planet.Stack2)}";
    }

    /// <summary>The amount of a reward and its interval as text, like "600 every 1 h".</summary>
    static string GiftOf(TimeSpan period, int amount) =>
        Utility.Fill(Text.Strings("SM_Planet_RewardGetTime"), Utility.RemainDateTimeStringSec(period), $"{amount:#,0}");

    /// <summary>The points of the player's ships there, with their present levels.</summary>
    static int PointsOf(P_PlanetSupportData.PlanetData own) =>
        PLAY_DATA.ins.dataPlanetSupportShippoint.PointsOf(own.ShipGroupIDList, NetworkManager.ins.userData);

    string ValueOf(PLANET_SUPPORT_DATA planet, P_PlanetSupportData.PlanetData own) =>
        type switch
        {
            MiningInfoType.squadScore => $"{PointsOf(own):#,0}",
            MiningInfoType.miningStack => GiftOf(own.MiningEndDate - own.MiningBeginDate, planet.Gift(PointsOf(own))),
            MiningInfoType.miningMaxStack => $"{own.TotalStack:#,0}",
            MiningInfoType.contributionScore => $"{own.Contribute:#,0}",
            MiningInfoType.missionClearCount => $"{own.MissionClear:#,0}",
            MiningInfoType.planetTime => Utility.RemainTimeString(NetworkManager.ins.GetCurrentTime() - own.BeginDate),
            _ => "",
        };
}
