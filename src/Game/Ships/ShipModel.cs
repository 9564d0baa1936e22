using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A ship as it looks: its shape with all named places, its paint, flames, lights and movements.</summary>
public sealed partial class ShipModel : ShipModelInterface
{
    /// <summary>The name of the model, as the ship table has it.</summary>
    public string str_name = "";

    /// <summary>The whole shape. The hangar's show lifts it by the rig.</summary>
    public Node tranModel { get; private set; }
    public Animator aniLobby;
    public Node objAniLobby;
    public Node tranAniLobby;

    /// <summary>Where the shape stands in the lobby: on its legs.</summary>
    public Node LobbyPosition;
    public Node? objLanding;

    /// <summary>Wings and landing gear.</summary>
    public Animator? aniBody;

    /// <summary>Heard when the wings open; 0 for nothing.</summary>
    [Fresh]
    public int WingSound;
    public Node? tranHead;
    public Node? tranBroken;

    /// <summary>Where fighters come out of a large ship.</summary>
    public Node? tranOut;
    public Node? objFrontShield;
    public Node[] tranWeapon = [];

    /// <summary>Places to aim at on a large ship.</summary>
    public Node[] tranMultiTarget = [];
    public Node[] tranDamageEffect = [];

    /// <summary>Of all its lights, when nothing else is asked for.</summary>
    public float BaseEmission = 1;

    // The lobby's lens for this model; 0 for the usual one.
    public float LobbyCameraDistance;
    public float LobbyCameraFOV;

    /// <summary>A ship of this shape. It is hidden until it has its paint.</summary>
    public static ShipModel Make(Model model, Node? parent = null)
    {
        // Ships with values of their own have a file.
        string own = "ships/" + model.Name;
        var ship = Template.Make<ShipModel>(Template.Exists(own) ? own : "ships/ship", parent);
        ship.Node.Name = ship.str_name = model.Name;
        ship.Take(model);
        return ship;
    }

    public ModelLook Look => look;

    /// <summary>From nose to tail, in metres.</summary>
    public float Length => look.Model.Max.Z - look.Model.Min.Z;

    /// <summary>How bright its lines and lamps are.</summary>
    public void SetEmission(float value) => look.Light = BaseEmission * value;

    public bool CheckAniBody(string value) => aniBody != null && aniBody.Has(value);

    /// <summary>Moves the wings or the landing gear.</summary>
    public void PlayBody(string state, float fade = 0)
    {
        if (!CheckAniBody(state))
            return;
        if (state == "WingOpen" && aniBody!.StateOf(Wings) is null or "WingClose")
            SoundManager.PlayAt(WingSound, tran.Position);
        aniBody!.Play(state, layer: state.StartsWith("Landinggear") ? Gear : Wings, fade: fade);
    }

    /// <summary>Brings wings or gear into the pose in which a movement ends.</summary>
    public void JumpTo(string state, int layer = Wings)
    {
        if (CheckAniBody(state))
            aniBody!.Play(state, 1, layer);
    }

    /// <summary>Lets its legs down. From then on its feet are where the ship was.</summary>
    /// <param name="ship">What carries the model, at 0 of its own parent.</param>
    public void StandOn(Node ship)
    {
        ship.LocalPosition = LobbyPosition.LocalPosition * tran.Scale;
        objLanding.OrNull()?.SetActive(true);
        PlayBody("LandinggearDown");
    }

    /// <summary>Shows every part at any distance.</summary>
    public void SetLODOne() => look.IsFull = true;

    /// <summary>
    /// Paints it. The number behind the name says which of the model's paints it is: the first is its own, and so is one that isn't
    /// known.
    /// </summary>
    public void SetMaterial(string path)
    {
        if (!IsEpisode)
            SetMaterial(look, path);
    }

    /// <summary>The same for a model that only stands somewhere.</summary>
    public static void SetMaterial(ModelLook look, string path)
    {
        bool isNumbered = int.TryParse(path[(path.LastIndexOf('_') + 1)..], out int paint);
        look.Decal = !isNumbered || paint < 2 ? null : look.Model.Decals.ElementAtOrDefault(paint - 2);
    }

    public void SetLobbyActive(bool isActive) => obj.SetActive(isActive);

    /// <summary>Plays how parts break off, while all others go on living.</summary>
    public void PlayDamage(string state)
    {
        if (CheckAniBody(state))
            aniBody!.Play(state, layer: Parts);
    }

    /// <summary>It loses all its parts, and burns up.</summary>
    /// <returns>How long that takes; 0 when it stays in one piece.</returns>
    public float BreakUp()
    {
        if (!CheckAniBody(Broken))
            return 0;
        HideLost();
        PlayDamage(Broken);
        Tween.Value(tranModel, 0, 1, BurnTime, look, static (look, share) => look.Dissolve = share, delay: 0.2f);
        return BurnTime + 0.2f;
    }

    /// <summary>What a large ship has lost in the fight doesn't come back to break off once more.</summary>
    void HideLost()
    {
        if (!CheckAniBody("Damage1"))
            return;
        FindLost(tranModel);
        foreach (var part in lost)
            part.SetActive(false);
    }

    void FindLost(Node from)
    {
        if (from.LocalScale.X < 0.95f)
            lost.Add(from);
        foreach (var part in from.Children)
            FindLost(part);
    }

    // With room, as parts are lost in the middle of a fight.
    readonly List<Node> lost = new(4);

    /// <summary>All its parts are there again.</summary>
    public void MakeWhole()
    {
        foreach (var part in lost)
            part.SetActive(true);
        lost.Clear();
        Tween.Cancel(tranModel);
        look.Dissolve = 0;
        JumpTo("Whole", Parts);
        if (!CheckAniBody(Broken))
            return;
        aniBody!.Play(Broken, layer: Parts);
        aniBody.Stop();
    }

    const string Broken = "Broken";
    const float BurnTime = 1;

    // Wings, landing gear and parts that break off move each by itself.
    internal const int Wings = 0;
    internal const int Gear = 1;
    internal const int Parts = 2;

    /// <summary>The ships of a story wear their own paint, whatever the player has chosen.</summary>
    static bool IsEpisode => SoundManager.Scene is { IsBattle: true } && PlayMode.Now.HasStoryPaint;

    ModelLook look;

    void Take(Model model)
    {
        tranModel = model.Place(tranAniLobby);
        look = tranModel.Get<ModelLook>()!;
        aniBody = tranModel.Get<Animator>();
        var places = All(tranModel).ToLookup(static it => it.Name);
        (tranBullet, tranMissile, tranTurrets) = (
            [.. places["tranBullet"]],
            [.. places["tranMissile"]],
            [.. places["tranTurrets"]]
        );
        // Flashes hang on them for a moment: dozens when a boss fires all it has.
        foreach (var muzzle in (Node[])[.. tranBullet, .. tranMissile, .. tranTurrets])
            muzzle.MakeRoom(40);
        (tranWeapon, tranDamageEffect) = ([.. places["tranWeapon"]], [.. places["tranDamageEffect"]]);
        tranColSphere = places["tranColSphere"].FirstOrDefault();
        tranTopViewColSphere = places["tranTopViewColSphere"].FirstOrDefault();
        (tranHead, tranBroken) = (places["tranHead"].FirstOrDefault(), places["tranBroken"].FirstOrDefault());
        tranOut = places["tranOut"].FirstOrDefault();
        tranMultiTarget = [.. places["tranMultiTarget"]];
        objFrontShield = places["objFrontShield"].FirstOrDefault();
        objLanding = places["objLanding"].FirstOrDefault();
        TakeEffects(places);
        if (places["ground"].FirstOrDefault().OrNull() is { } ground)
            LobbyPosition.LocalPosition = -ground.LocalPosition;
    }

    static IEnumerable<Node> All(Node from)
    {
        yield return from;
        foreach (var child in from.Children)
        foreach (var below in All(child))
            yield return below;
    }
}
