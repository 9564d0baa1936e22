using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Presents ships that the player has just been given, one after the other: each rises before the sun, then its card tells what
/// it is. A press skips the arrival, the next press leads on.
/// </summary>
public sealed class GetShip : ShipShowcasePopup, IShipShow
{
    public UILobbyShipUpgradeEffect m_UILobbyShipUpgradeEffect;

    /// <summary>
    /// A button over the whole popup, which skips an arrival. After a battle it is off, and only the back key does that.
    /// </summary>
    public ButtonObject btnSkip;

    /// <summary>Skips all ships that are still to come.</summary>
    public ButtonObject m_AllSkip;

    /// <summary>
    /// Queues the ships among rewards, also those that turned into something else because the player had them already.
    /// </summary>
    public void AddList(List<P_RewardedData> rewards)
    {
        foreach (var it in rewards)
            if (
                (it.Type != RewardType.Ship ? it.Orig : it) is { Type: RewardType.Ship } won
                && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(won.RecordID), out var row)
            )
                waiting.Enqueue((row, won == it ? 0 : it.Stack));
    }

    public bool GetShipListCheck() => waiting.Count > 0;

    /// <param name="closed">Called once, when the last ship has been seen, or at once if there is none.</param>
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
            Present(next.Ship, next.Tapes);
        else
            Hide();
    }

    readonly Queue<(SHIP_DATA Ship, int Tapes)> waiting = [];

    /// <param name="tapes">The number of tapes that the ship turned into; 0 for a new ship.</param>
    void Present(SHIP_DATA ship, int tapes)
    {
        Presses.Renew(Node);
        Show();
        bool isAfterBattle = Service<IBattleReport>.Found is not null;
        btnSkip.btn.IsInteractable = !isAfterBattle;
        m_AllSkip.obj.SetActive(!isAfterBattle && !ship.IsEpicGrade);
        m_UILobbyShipUpgradeEffect.SetUpgrade(ship, tapes);
        // Rarer ships have finer arrivals.
        string arrival =
            ship.IsEpicGrade ? "GetEpic"
            : ship.IsRareGrade ? "GetRare"
            : "Get";
        stage.Show(
            ship,
            isOriginal: true,
            arrival,
            ShowCard,
            ship.GetGetShipCutScene(),
            ship.IsEpicGrade ? () => m_AllSkip.obj.SetActive(!isAfterBattle) : null
        );
    }

    void ShowCard()
    {
        m_AllSkip.obj.SetActive(false);
        m_UILobbyShipUpgradeEffect.ShowStarEffect();
    }
}
