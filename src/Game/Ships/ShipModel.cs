using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The model of a ship, with its named places, paint, flames, lights and animations.</summary>
public sealed partial class ShipModel : ShipModelInterface
{
    /// <summary>The name of the model, as the ship table has it.</summary>
    public string str_name = "";

    /// <summary>The node of the whole model. The animations of the hangar move the nodes above it.</summary>
    public Node tranModel { get; private set; }

    /// <summary>The animator that moves the ship in the hangar.</summary>
    public Animator aniLobby;

    /// <summary>The node of <see cref="aniLobby"/>.</summary>
    public Node objAniLobby;

    /// <summary>The node of <see cref="aniLobby"/>, too: it carries the model.</summary>
    public Node tranAniLobby;

    /// <summary>The place of the model in the lobby, where it stands on its landing gear.</summary>
    public Node LobbyPosition;

    /// <summary>The landing gear; null if there is none.</summary>
    public Node? objLanding;

    /// <summary>The animations of the wings and the landing gear; null if there are none.</summary>
    public Animator? aniBody;

    /// <summary>The sound of the opening wings; 0 for none.</summary>
    [NotCopied]
    public int WingSound;

    /// <summary>The part that turns towards the target; null if there is none.</summary>
    public Node? tranHead;
    public Node? tranBroken;

    /// <summary>The place where fighters leave a large ship.</summary>
    public Node? tranOut;

    /// <summary>The place of the shield that a skill raises before the ship; null if there is none.</summary>
    public Node? objFrontShield;

    /// <summary>The places where parts of a large ship are mounted.</summary>
    public Node[] tranWeapon = [];

    /// <summary>The targets on a large ship.</summary>
    public Node[] tranMultiTarget = [];

    /// <summary>The places where smoke can come out of the damaged ship.</summary>
    public Node[] tranDamageEffect = [];

    /// <summary>The usual brightness of the ship's lights.</summary>
    public float BaseEmission = 1;

    /// <summary>The distance of the lobby's camera from this model; 0 for the usual one.</summary>
    public float LobbyCameraDistance;

    /// <summary>The field of view of the lobby's camera for this model, in degrees; 0 for the usual one.</summary>
    public float LobbyCameraFOV;

    /// <summary>Makes a ship of a model. It is hidden until it gets its paint.</summary>
    public static ShipModel Make(Model model, Node? parent = null)
    {
        // Some ships have a file with their own values.
        string own = "ships/" + model.Name;
        var ship = Template.Make<ShipModel>(Template.Exists(own) ? own : "ships/ship", parent);
        ship.Node.Name = ship.str_name = model.Name;
        ship.Take(model);
        return ship;
    }

    public ModelLook Look => look;

    /// <summary>The length from nose to tail, in metres.</summary>
    public float Length => look.Model.Max.Z - look.Model.Min.Z;

    /// <summary>Sets the brightness of the ship's lights; 1 is the usual one.</summary>
    public void SetEmission(float value) => look.Light = BaseEmission * value;

    public bool CheckAniBody(string value) => aniBody != null && aniBody.Has(value);

    /// <summary>Plays an animation of the wings or the landing gear.</summary>
    public void PlayBody(string state, float fade = 0)
    {
        if (!CheckAniBody(state))
            return;
        if (state == ShipClips.WingOpen && aniBody!.StateOf(Wings) is null or ShipClips.WingClose)
            SoundManager.PlayAt(WingSound, tran.Position);
        aniBody!.Play(state, layer: state is ShipClips.GearDown or ShipClips.GearUp ? Gear : Wings, fade: fade);
    }

    /// <summary>Puts the wings or the landing gear at the end of an animation at once.</summary>
    public void JumpTo(string state, int layer = Wings)
    {
        if (CheckAniBody(state))
            aniBody!.Play(state, 1, layer);
    }

    /// <summary>Lowers the landing gear, and places the ship so that its feet are where its middle was.</summary>
    /// <param name="ship">The node that carries the model, at the origin of its own parent.</param>
    public void StandOn(Node ship)
    {
        ship.LocalPosition = LobbyPosition.LocalPosition * tran.Scale;
        objLanding.OrNull()?.SetActive(true);
        PlayBody(ShipClips.GearDown);
    }

    /// <summary>Shows the model in full detail at any distance.</summary>
    public void SetLODOne() => look.IsFull = true;

    /// <summary>
    /// Sets the paint of the ship. The number at the end of the name chooses one of the model's paints; 1 and unknown numbers
    /// stand for the model's own.
    /// </summary>
    public void SetMaterial(string path)
    {
        if (!IsEpisode)
            SetMaterial(look, path);
    }

    /// <summary>Sets the paint of a model that isn't a ship in use.</summary>
    public static void SetMaterial(ModelLook look, string path)
    {
        bool isNumbered = int.TryParse(path[(path.LastIndexOf('_') + 1)..], out int paint);
        look.Decal = !isNumbered || paint < 2 ? null : look.Model.Decals.ElementAtOrDefault(paint - 2);
    }

    public void SetLobbyActive(bool isActive) => obj.SetActive(isActive);

    /// <summary>Plays an animation of parts that break off. Other animations go on.</summary>
    public void PlayDamage(string state)
    {
        if (CheckAniBody(state))
            aniBody!.Play(state, layer: Parts);
    }

    /// <summary>Lets the ship break into its parts and burn up.</summary>
    /// <returns>The seconds that this takes; 0 if the ship stays in one piece.</returns>
    public float BreakUp()
    {
        if (!CheckAniBody(ShipClips.Broken))
            return 0;
        HideLost();
        PlayDamage(ShipClips.Broken);
        Tween.Value(tranModel, 0, 1, BurnTime, look, static (look, share) => look.Dissolve = share, delay: BurnDelay);
        return BurnDelay + BurnTime;
    }

    /// <summary>Whether a part has broken off. It becomes smaller and smaller then.</summary>
    public static bool IsLost(Node part) => part.LocalScale.X < 0.95f;

    /// <summary>Restores all parts of the ship.</summary>
    public void MakeWhole()
    {
        foreach (var part in lost)
            part.SetActive(true);
        lost.Clear();
        Tween.Cancel(tranModel);
        look.Dissolve = 0;
        JumpTo(ShipClips.Whole, Parts);
        if (!CheckAniBody(ShipClips.Broken))
            return;
        aniBody!.Play(ShipClips.Broken, layer: Parts);
        aniBody.Stop();
    }

    // The animation layers of the wings, the landing gear and the parts that break off.
    internal const int Wings = 0;
    internal const int Gear = 1;
    internal const int Parts = 2;

    // Seconds until the parts of a broken ship begin to burn, and in which they burn up.
    const float BurnDelay = 0.2f;
    const float BurnTime = 1;

    ModelLook look;

    // All parts of a ship that can lose some, without things that hang on it for a while, such as the flash of a shot.
    Node[] parts = [];

    // With some room in advance, because parts are lost in the middle of a battle.
    readonly List<Node> lost = new(4);

    /// <summary>Whether the battle belongs to a story, whose ships keep their own paint.</summary>
    static bool IsEpisode => SoundManager.Scene is { IsBattle: true } && PlayMode.Now.HasStoryPaint;

    /// <summary>Hides the parts that a large ship has lost already, so that they don't break off again.</summary>
    void HideLost()
    {
        foreach (var part in parts)
            if (IsLost(part))
            {
                lost.Add(part);
                part.SetActive(false);
            }
    }

    void Take(Model model)
    {
        tranModel = model.Place(tranAniLobby);
        look = tranModel.Get<ModelLook>()!;
        aniBody = tranModel.Get<Animator>();
        Node[] all = [.. All(tranModel)];
        if (CheckAniBody("Damage1"))
            parts = all;
        var places = all.ToLookup(static it => it.Name);
        tranBullet = [.. places["tranBullet"]];
        tranMissile = [.. places["tranMissile"]];
        tranTurrets = [.. places["tranTurrets"]];
        tranWeapon = [.. places["tranWeapon"]];
        tranMultiTarget = [.. places["tranMultiTarget"]];
        tranDamageEffect = [.. places["tranDamageEffect"]];
        tranColSphere = First("tranColSphere");
        tranTopViewColSphere = First("tranTopViewColSphere");
        tranHead = First("tranHead");
        tranBroken = First("tranBroken");
        tranOut = First("tranOut");
        objFrontShield = First("objFrontShield");
        objLanding = First("objLanding");
        // Room for the flashes of shots, of which there are dozens when a boss fires all its weapons.
        foreach (var muzzle in (Node[])[.. tranBullet, .. tranMissile, .. tranTurrets])
            muzzle.MakeRoom(40);
        TakeEffects(places);
        if (First("ground").OrNull() is { } ground)
            LobbyPosition.LocalPosition = -ground.LocalPosition;

        Node? First(string place) => places[place].FirstOrDefault();
    }

    static IEnumerable<Node> All(Node from)
    {
        yield return from;
        foreach (var child in from.Children)
        foreach (var below in All(child))
            yield return below;
    }
}
