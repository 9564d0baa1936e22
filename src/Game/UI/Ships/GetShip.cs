using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Presents ships that the player has just been given, one after the other: in the lobby, and after a battle.</summary>
public sealed class GetShip : UIPopupBase, IShipShow
{
    /// <summary>The ship turns here.</summary>
    public Node tran;
    public Text m_ShipName;
    public Text m_PilotName;
    public Text txtClass;
    public Image imgClass;
    public Image imgMark;
    public Stars stars;

    /// <summary>Light in the colour of a rare ship.</summary>
    public Image glow;

    /// <summary>Goes past all that are still to come.</summary>
    public ButtonObject m_AllSkip;

    /// <summary>Ships among rewards wait for their turn, also those that turned into something else because they were there already.</summary>
    public void AddList(List<P_RewardedData> rewards)
    {
        foreach (var it in rewards)
            if (
                (it.Orig is { Type: RewardType.Ship } ship ? ship : it) is { Type: RewardType.Ship } won
                && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(won.RecordID), out var row)
            )
                waiting.Enqueue(row);
    }

    public bool GetShipListCheck() => waiting.Count > 0;

    /// <param name="closed">Runs once, when the last one has been seen; at once when there is none.</param>
    public void StartGetShip(Action closed)
    {
        follow = closed;
        OnClickSkip();
    }

    /// <summary>On to the next one.</summary>
    public void OnClickSkip()
    {
        if (waiting.TryDequeue(out var next))
            Present(next);
        else
            Hide();
    }

    public void OnClickAllSkip()
    {
        waiting.Clear();
        Hide();
    }

    public override void Hide()
    {
        base.Hide();
        Leave();
        var next = follow;
        follow = null;
        next?.Invoke();
    }

    protected override void ClickBack() => OnClickSkip();

    protected override void OnUpdate()
    {
        if (model != null)
            model.Node.LocalEuler = new Vector3(0, (float)(Time.RealNow * TurnSpeed % 360), 0);
    }

    const int GetSound = 90085;
    const int RareGrade = 2;

    // Degrees a second.
    const float TurnSpeed = 24;

    readonly Queue<SHIP_DATA> waiting = [];
    ShipModel? model;
    Routine? load;
    Action? follow;

    void Present(SHIP_DATA ship)
    {
        var data = PLAY_DATA.ins;
        m_ShipName.Value = Utility.GetString(ship.StringId, data.strShip, isName: true);
        m_PilotName.Value = Utility.GetString(ship.StringId, data.strShip, isCode: true);
        txtClass.Value = Utility.GetShipClassName(ship.Class);
        imgClass.SpriteName = PLAY_DATA.ICON_CLASS_S.ElementAtOrDefault(ship.Class) ?? "";
        imgMark.Sprite = UIModelThumbs.Current?.GetSpriteCardSideMark(ship.Era_Type, ship.type_side, isSmall: false);
        stars.Count = ship.Grade;
        glow.SetActive(ship.HiddenGrade >= RareGrade);
        m_AllSkip.obj.SetActive(waiting.Count > 0);
        Leave();
        // In the paint that it comes with. Without a model its name is shown alone.
        load = data.StartRoutine(ShipsPrefabs.SetShipModel(ship.model, ship.id, Take, isOri: true, isLanding: false));
        SoundManager.Instance.OrNull()?.UIPlaySound(GetSound);
        Presses.Renew(Node);
        Show();
    }

    void Take(ShipModel ship)
    {
        if (!this.IsAlive() || !IsOpen)
        {
            World.Destroy(ship.Node);
            return;
        }
        model = ship;
        ship.Node.SetParent(tran, keepPlace: false);
    }

    /// <summary>The ship on show goes, or the one that is on its way.</summary>
    void Leave()
    {
        load?.Stop();
        load = null;
        World.Destroy(model.OrNull()?.Node);
        model = null;
    }
}
