using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The picture behind a popup that celebrates a ship, which rises before the sun and then floats there. It has a scene of its
/// own, so that it is the same in the lobby and after a battle. If the ship has no model, the sky is shown alone.
/// </summary>
public sealed class ShipShowcase : Component
{
    /// <summary>
    /// The file of the scene, a <see cref="ShipShowcaseScene"/>. Its clips are the ways in which a ship arrives.
    /// </summary>
    public string scene = "shows/dawn";
    public CameraView view;

    /// <param name="isOriginal">Whether to show the paint that the ship comes with, not its owner's.</param>
    /// <param name="clip">The clip with which the ship arrives.</param>
    /// <param name="arrived">Called when the ship has arrived, or when there is none to show.</param>
    /// <param name="own">The row of the ship's own arrival in the table of shows, used if the scene has a clip of that
    /// name.</param>
    /// <param name="opened">Called after the overture, which can't be skipped; null for an arrival without one.</param>
    public void Show(SHIP_DATA ship, bool isOriginal, string clip, Action arrived, int own = 0, Action? opened = null)
    {
        Clear();
        follow = arrived;
        place = Template.TryMake(scene);
        Set?.SetSide(ship.type_side);
        Set?.Opened = opened;
        view.Source = place.OrNull()?.GetAllBelow<Camera>().FirstOrDefault();
        coming = StartRoutine(Bring(ship, isOriginal, clip, PLAY_DATA.ins.resCutAnis.NameOf(own)));
        // A hidden popup can't run the routine, so the ship counts as arrived.
        if (!coming.IsRunning)
            Arrive();
    }

    /// <summary>Ends the arrival at once, unless the ship is still being loaded or has its overture.</summary>
    public void Skip()
    {
        if (follow is null || model == null || Set?.Opened is not null)
            return;
        StopRoutine(coming);
        if (Clips.OrNull() is { } it && it.StateOf() is { } state)
            it.Play(state, from: 1);
        Arrive();
    }

    /// <summary>Takes scene and ship away, without calling anyone.</summary>
    public void Clear()
    {
        StopRoutine(coming);
        follow = null;
        view.Source = null;
        World.Destroy(place);
        place = null;
    }

    protected override void OnDisabled() => Clear();

    protected override void OnLateUpdate()
    {
        if (model != null && model.Get<ArcwingFXGrid>() is { } lines && Set is { } set)
        {
            lines.Enabled = set.Built < 1;
            lines.fxFlowValue = set.Built;
        }
    }

    // The length in metres that has room above the horizon. Longer ships are made smaller.
    const float MaxShipLength = 17;

    // Seconds in which the engines go out.
    const float CoolSeconds = 0.8f;

    ShipModel? model;
    Node? place;
    Routine coming;
    Action? follow;

    ShipShowcaseScene? Set => place.OrNull()?.Get<ShipShowcaseScene>();

    Animator? Clips => place.OrNull()?.Get<Animator>();

    IEnumerator<Wait> Bring(SHIP_DATA ship, bool isOriginal, string clip, string own)
    {
        using var load = ShipsPrefabs.SetShipModel(ship.model, ship.id, Take, isOriginal, isLanding: false);
        while (load.MoveNext())
            yield return load.Current;
        if (model != null && Clips.OrNull() is { } it)
        {
            if (it.Has(own))
                clip = own;
            it.Play(clip);
            yield return Wait.Seconds(it.LengthOf(clip));
        }
        Arrive();
    }

    void Take(ShipModel ship)
    {
        if (Set is not { } set)
        {
            World.Destroy(ship.Node);
            return;
        }
        model = ship;
        ship.Node.SetParent(set.ship, keepPlace: false);
        ship.Node.LocalScale = System.Numerics.Vector3.One * Math.Min(1, MaxShipLength / ship.Length);
        ship.SetThrotSize(1);
    }

    void Arrive()
    {
        if (model != null)
        {
            Tween.Value(model.Node, 1, 0, CoolSeconds, model.SetThrotSize);
            // Light runs over it once.
            model.EffectPowerUp.autoEndDisable = true;
            model.EffectPowerUp.Enabled = true;
        }
        Once.Call(ref follow);
    }
}

/// <summary>The scene in which a ship is celebrated.</summary>
public sealed class ShipShowcaseScene : Component
{
    /// <summary>The parent of the ship's model.</summary>
    public Node ship;

    /// <summary>The usual sky for ships of Solace. Rare ships come in another light.</summary>
    public Node ofSolace;

    /// <summary>The usual sky for ships of Vigil.</summary>
    public Node ofVigil;

    /// <summary>
    /// How far the ship is built, 0 to 1, set by clips. Below 1 it is still made of lines, which fill with light.
    /// </summary>
    public float Built = 1;

    /// <summary>Called once, when the overture has ended; null without one.</summary>
    [NotCopied]
    public Action? Opened;

    public void SetSide(SideType side)
    {
        ofSolace.SetActive(side != SideType.DarkSide);
        ofVigil.SetActive(side == SideType.DarkSide);
    }

    [ClipEvent]
    void EndOverture() => Once.Call(ref Opened);

    [ClipEvent]
    void Sound(int id) => SoundManager.Instance.UIPlaySound(id);
}
