using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The popup about another player of the league, with the squads of each flight on their best day.</summary>
public sealed class UIChallengeUserMorePopup : UIPopupBase
{
    public ProfileImage thumbnail;
    public Text txtNickname;
    public Text txtLv;
    public UIObjectTxt txtGuildname;
    public Image imgSide;
    public Text txtAPDesc;
    public Text txtAP;
    public ChallengeLeagueMark LeagueMark;
    public Text txtLeague;
    public Text txtRanking;
    public Text txtBestScore;
    public Tabs tabs;
    public LeagueSquad[] squads = [];
    public Node objNonePlay;
    public PlayerButtons buttons;

    public void Show(S2C_VisitUser reply)
    {
        if (reply.UserData is not { } user)
            return;
        Show();
        var data = PLAY_DATA.ins;
        var side = reply.Side;
        var season = user.ChallengeData.GetSeasonData(side);
        thumbnail.SetPortrait(user.Thumbnail);
        txtNickname.Value = user.Name;
        txtLv.Value = Utility.Fill(Text.Strings("SM_Level"), user.Level);
        txtGuildname.SetActive(user.GuildName.Length > 0);
        txtGuildname.txt.Value = user.GuildName;
        imgSide.SpriteName = UILobbyChallengeLeague.EmblemOf(side);
        txtAPDesc.Value = Text.Strings(side == SideType.DarkSide ? "SM_DAP" : "SM_LAP");
        txtAP.Value = $"{user.BoardData.GetScore(BoardType.AP, side):#,0}";
        LeagueMark.SetData(side, season.LeagueType);
        txtLeague.Value = data.dataChallenge.NameOf(side, season.LeagueType);
        int score = user.ChallengeData.GetSeasonScore(side);
        // A ranking of all seasons has another score, and no rank for this season.
        txtRanking.Value =
            reply.ChallengeRanking <= 0 ? Text.Strings("SM_ChallengeThisSeason")
            : score > 0 ? Utility.Fill(Text.Strings("SM_ChallengeGroupReward"), reply.Ranking)
            : "";
        txtBestScore.Value = score > 0 ? $"{score:#,0}" : "-";
        buttons.Show(user);
        flown = season.ShipList;
        tabs.Open = 0;
        SetTab(0);
    }

    protected override void CreateList() => tabs.Change.Add(SetTab);

    // The ships of all flights on the player's best day.
    List<P_ShipChall> flown = [];

    void SetTab(int tab)
    {
        var ships = LeagueSquad.Of(flown, tab + 1);
        for (int i = 0; i < squads.Length; i++)
            squads[i].SetData(ships[i]);
        objNonePlay.SetActive(!Array.Exists(squads, static it => it.Node.IsActive));
    }
}

/// <summary>One of the three squads of a flight, with the lead in the middle.</summary>
public sealed class LeagueSquad : Component
{
    public UILobbyShipCardMini[] cards = [];
    public Node objLeader;

    /// <summary>Shows the ships of a squad, or hides it if it has none.</summary>
    public void SetData(P_ShipChall?[] ships)
    {
        SetActive(Array.Exists(ships, static it => it is not null));
        for (int i = 0; i < cards.Length; i++)
        {
            cards[i].SetActive(ships[i] is not null);
            if (ships[i] is { } ship)
                cards[i].SetData(ship);
        }
        objLeader.SetActive(ships[Lead] is not null);
    }

    /// <summary>The three squads of a flight, with a ship or null for each card.</summary>
    /// <param name="round">The number of the flight on that day, from 1.</param>
    public static P_ShipChall?[][] Of(IEnumerable<P_ShipChall> flown, int round)
    {
        P_ShipChall?[][] squads = [new P_ShipChall?[3], new P_ShipChall?[3], new P_ShipChall?[3]];
        int leaders = 0;
        foreach (var ship in flown)
            // Old records have only the leads of one flight.
            if (ship.Round == 0 && round == 1)
            {
                if (leaders < squads.Length)
                    squads[leaders++][Lead] = ship;
            }
            else if (ship.Round == round && squads.ElementAtOrDefault(ship.Group) is { } squad)
            {
                if (ship.Leader)
                    squad[Lead] = ship;
                else if (squad[Left] is null)
                    squad[Left] = ship;
                else
                    squad[Right] ??= ship;
            }
        return squads;
    }

    // The cards of a squad.
    const int Left = 0;
    const int Lead = 1;
    const int Right = 2;
}
