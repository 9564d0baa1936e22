using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Presents ships that the player has just been given, one after the other: each comes up before the sun, then its card tells what it
/// is. A press goes past the arrival, the next one on.
/// </summary>
public sealed class GetShip : ShipStagePopup, IShipShow
{
    public UILobbyShipUpgradeEffect m_UILobbyShipUpgradeEffect;

    /// <summary>Lies over all of it. After a battle the player has time: only the back key goes past an arrival there.</summary>
    public ButtonObject btnSkip;

    /// <summary>Goes past all that are still to come.</summary>
    public ButtonObject m_AllSkip;

    /// <summary>Ships among rewards wait for their turn, also those that turned into something else because they were there already.</summary>
    public void AddList(List<P_RewardedData> rewards)
    {
        foreach (var it in rewards)
            if (
                (it.Type != RewardType.Ship ? it.Orig : it) is { Type: RewardType.Ship } won
                && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(won.RecordID), out var row)
            )
                waiting.Enqueue(row);
    }

    public bool GetShipListCheck() => waiting.Count > 0;

    /// <param name="closed">Runs once, when the last one has been seen; at once when there is none.</param>
    public void StartGetShip(Action closed)
    {
        follow += closed;
        if (!IsOpen)
            Next();
    }

    public void OnClickAllSkip()
    {
        waiting.Clear();
        Hide();
    }

    protected override bool HasArrived => m_UILobbyShipUpgradeEffect.IsShown;

    protected override void Next()
    {
        if (waiting.TryDequeue(out var next))
            Present(next);
        else
            Hide();
    }

    // From here on a ship comes in another light.
    const int RareGrade = 2;
    const int EpicGrade = 3;

    readonly Queue<SHIP_DATA> waiting = [];

    void Present(SHIP_DATA ship)
    {
        Presses.Renew(Node);
        Show();
        bool isAfterBattle = Partner<IBattleReport>.Found is not null;
        btnSkip.btn.IsInteractable = !isAfterBattle;
        m_AllSkip.obj.SetActive(waiting.Count > 0 && !isAfterBattle);
        m_UILobbyShipUpgradeEffect.SetUpgrade(ship);
        string arrival = ship.HiddenGrade switch
        {
            >= EpicGrade => "GetEpic",
            RareGrade => "GetRare",
            _ => "Get",
        };
        stage.Show(
            ship,
            isOriginal: true,
            arrival,
            m_UILobbyShipUpgradeEffect.ShowStarEffect,
            ship.GetGetShipCutScene()
        );
    }
}
