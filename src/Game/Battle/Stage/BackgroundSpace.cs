using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The place of a battle: what surrounds it, the ground that flows below, or the road that leads through it.</summary>
public sealed partial class BackgroundSpace : Component
{
    public enum ENVIRONMENT_SOURCE
    {
        Color,
        Gradaient,
    }

    public enum MAP_TYPE
    {
        NONE,
        SPACE,
        GROUND,
        TILE,
        WALL,
        LEVEL,
    }

    /// <summary>The layer of enemies: they have more light than their place.</summary>
    public const string LitApart = "ENEMY";

    /// <summary>The angles to which the place turns.</summary>
    public Vector3 vecDirRot;
    public ClearMode CAMERA_CLEAR_FLAG;

    // Light and haze of a place that brings no SceneLight of its own.

    /// <summary>Whether the light is AMBIENT_COLOR from all sides, or has three colours: from above, aside and below.</summary>
    public ENVIRONMENT_SOURCE ENVIRONMENT_TYPE;
    public Color AMBIENT_COLOR;
    public Color SKY_COLOR;
    public Color EQUATOR_COLOR;
    public Color GROUND_COLOR;

    /// <summary>Whether there is haze.</summary>
    public bool FOG_IS;
    public Color FOG_COLOR;

    /// <summary>Has no effect: the haze begins at the camera, and thickens evenly up to FOG_END.</summary>
    public float FOG_START;
    public float FOG_END;

    /// <summary>The distance from which on the cameras see; 0 for the usual one.</summary>
    public float CAMERA_NEAR;

    /// <summary>The distance up to which the camera of ships and place sees; 0 for the usual one.</summary>
    public float CAMERA_FAR;

    /// <summary>The distance up to which the camera of the background sees; 0 for the usual one.</summary>
    public float CAMERA_BACK_FAR;

    /// <summary>
    /// The kind of place, set from <see cref="Kind"/>. Only the file of a road has to name it, as it is asked for before that.
    /// </summary>
    public MAP_TYPE mapType;

    /// <summary>The z at which the ground jumps ahead; 0 for the usual one.</summary>
    public int LOOP_START;

    /// <summary>The length of the jump; -1 for a ground that doesn't jump, 0 for the usual one.</summary>
    public int LOOP_EDIT;

    /// <summary>The flow speed in test flights without a server; 0 for that of the map.</summary>
    public float LOCAL_SPEED;

    public Node obj;
    public Node tran;
    public BackgroundObject[] objects = [];
    public Node? tranGround;

    /// <summary>The part of the place that is lowered by the map's FloorHeight.</summary>
    public Node? tranGroundSpace;
    public Node[] tranLandMarkPosition = [];

    /// <summary>Whether the place has been set up.</summary>
    [NotCopied]
    public bool isInit;

    /// <summary>Places for landmarks, by the tile that they stand on.</summary>
    [NotCopied]
    public Dictionary<string, List<Node>> dicLandmark = [];

    /// <summary>
    /// Clips of scenery that passes by again and again. If the file names none, all clips of the place are taken.
    /// </summary>
    public Animator[] m_ListAnis = [];

    /// <summary>Grounds without end, over which the scenes of an epic stage fly.</summary>
    public BackgroundSpace[] EpicLoopBackground = [];

    /// <summary>The sound of the place while nobody shoots: an id of the table of sounds.</summary>
    public int SOUND = 100011;

    /// <summary>
    /// The zone of the ship that was tested last; null outside all zones. Every ship overwrites it in each frame, so nothing is
    /// to be read from it.
    /// </summary>
    public ObjShaderTriger? shaderTriger;

    /// <summary>The tint of ships outside all zones.</summary>
    public Color BASE_SHADER_COLOR;

    /// <summary>Begins to set the place up. It is ready at the end of the frame: <see cref="isInit"/>.</summary>
    public void Init()
    {
        // Room for children that are added during the flight, such as landmarks.
        Node.MakeRoom(Node.ChildCount + 8);
        vecDirRot = Vector3.Zero;
        dicLandmark.Clear();
        foreach (var place in tranLandMarkPosition)
        {
            string tile = place.Parent?.Name ?? "";
            if (!dicLandmark.TryGetValue(tile, out var places))
                dicLandmark.Add(tile, places = []);
            places.Add(place);
        }
        obj.SetActive(true);
        // One camera draws the place and the ships, and those have to stay sharp.
        Battle.mgrCam.EndBlurCam();
        SetPassing();
        StartRoutine(SetUp());
    }

    /// <summary>The kind of place that its file describes.</summary>
    public MAP_TYPE Kind =>
        tranGround == null ? MAP_TYPE.SPACE
        : MAP_MOVES != null || EpicLoopBackground.Length > 0 ? MAP_TYPE.LEVEL
        : objLandBottom != null ? MAP_TYPE.WALL
        : objTile.Length > 0 ? MAP_TYPE.TILE
        : MAP_TYPE.GROUND;

    /// <summary>Lowers the ground by a value.</summary>
    public void SetBackgoundY(float value)
    {
        if (tranGroundSpace.OrNull() is { } floor)
            floor.LocalPosition = floor.LocalPosition with { Y = -value };
    }

    /// <summary>The height of the ground: minus the value by which it was lowered.</summary>
    public float GetBackgroundY() => tranGroundSpace.OrNull()?.LocalPosition.Y ?? 0;

    // The scenery stands still while somebody speaks in the middle of the picture, or while a lesson holds the battle.
    public void MovePause() => Pause(true);

    public void MoveResume() => Pause(false);

    /// <summary>Turns the place, and lets the squad lean into the turn.</summary>
    /// <param name="rot">The angle to which the place turns, in degrees.</param>
    /// <param name="rotType">The axis: 0 for x, 1 for y, 2 for z.</param>
    public void SetRotationBg(float rot, float time, int rotType)
    {
        // The ships lean first, as they compare the new angle with the present one.
        if (Battle.player.OrNull() is { } lead)
        {
            lead.SetRotationBg(rot, time, rotType);
            foreach (var wingman in Battle.WingmenOf(lead.pos_index))
                wingman.OrNull()?.SetRotationBg(rot, time, rotType);
        }
        vecDirRot[rotType] = rot;
        turning.Cancel();
        turning = Tween.Rotate(obj, vecDirRot, time, Ease.InOutQuart);
    }

    /// <summary>Turns the place back at once.</summary>
    public void TurnBack()
    {
        if (vecDirRot == Vector3.Zero && !turning.IsRunning)
            return;
        turning.Cancel();
        vecDirRot = Vector3.Zero;
        obj.LocalEuler = Vector3.Zero;
    }

    /// <summary>The layer of scenery that passes by: it has less light than the ships.</summary>
    const string Scenery = "SCENERY";

    const int UsualLoopStart = -1000;

    // The distances up to which the cameras see.
    const float FarInSpace = 20000;
    const float FarOverGround = 5000;

    // The distances at which things begin to fade and at which they are gone, in open space.
    static readonly Vector2 OpenEdge = new(1000, 1600);

    Tween turning;

    static PlayManager Battle => PlayManager.ins;

    static MAP_DATA? Row => PLAY_DATA.ins.COMMON_STAGE_DATA is null ? null : Battle.mgrStage.m_MapData;

    IEnumerator<Wait> SetUp()
    {
        InitEnemy();
        InitLevel();
        yield return Wait.EndOfFrame;
        SetInit();
    }

    void SetInit()
    {
        if (LOOP_START == 0)
            LOOP_START = UsualLoopStart;
        if (LOOP_EDIT == 0)
            LOOP_EDIT = UsualTileDepth;
        foreach (var it in objects)
            it.Play();
        mapType = Kind;
        if (tranGround != null)
            SetGround();
        SetCameras();
        SetLight();
        var place = GetBelow<SceneLight>()!;
        LightEnemies(place);
        DimPassing(place);
        SoundManager.Instance.PlayPlace(SOUND, Node, fade: 2);
        isInit = true;
    }

    void SetGround()
    {
        if (MAP_MOVES == null)
            tran.Position -= Vector3.UnitZ * 100;
        tranGroundSpace = tranGroundSpace.OrNull() ?? tranGround;
        if (!PLAY_DATA.ins.IS_GUEST && Row is { } row)
            SetBackgoundY(row.FloorHeight);
        if (objTile.Length > 0)
            SetTile();
        if (objLandBottom != null)
            CreateLandObject();
        if (mapType != MAP_TYPE.LEVEL)
            return;
        if (Battle.mgrEpic.IS_EPIC)
        {
            Battle.mgrEpic.ChangeMap();
            // In the stage editor, each wave shows the guns that stand beside it.
            if (!Battle.IsField)
                Battle.mgrWave.CreateTurret();
            return;
        }
        if (MAP_MOVES != null)
        {
            GetBelow<Space>().OrNull()?.TurnsWith = tranRotGround;
            foreach (var piece in MAP_MOVES.LEVEL_TILE)
                piece.SetLayers(Layers.Number(Scenery));
            ResetLevel(-1, rotInverse: true);
        }
        CreateEnemy(WhereTheyStand);
    }

    void SetCameras()
    {
        var cameras = Battle.mgrCam;
        var near = cameras.camStage;
        var far = cameras.camStageBg;
        near.Clear = CAMERA_CLEAR_FLAG;
        near.Far =
            CAMERA_FAR != 0 ? CAMERA_FAR
            : mapType == MAP_TYPE.SPACE ? FarInSpace
            : FarOverGround;
        far.Far = CAMERA_BACK_FAR != 0 ? CAMERA_BACK_FAR : FarInSpace;
        if (Row is { MapType: MAP_DATA.CloseSky })
            far.Near = 0.01f;
        if (CAMERA_NEAR != 0)
            near.Near = far.Near = CAMERA_NEAR;
        if (FOG_IS)
            near.Background = FOG_COLOR;
    }

    void SetLight()
    {
        if (GetBelow<SceneLight>() is not null)
            return;
        var light = Node.Add<SceneLight>();
        bool isSame = ENVIRONMENT_TYPE == ENVIRONMENT_SOURCE.Color;
        light.Sky = LightOf(isSame ? AMBIENT_COLOR : SKY_COLOR);
        light.Side = LightOf(isSame ? AMBIENT_COLOR : EQUATOR_COLOR);
        light.Ground = LightOf(isSame ? AMBIENT_COLOR : GROUND_COLOR);
        // The haze thickens evenly, so that little can be seen at its end.
        if (FOG_IS)
            light.Haze = new Vector4(LightOf(FOG_COLOR), 3 / MathF.Max(1, FOG_END));
    }

    /// <summary>
    /// Lights the enemies apart from their place, so that they stand out: brighter, with a rim, and with less haze.
    /// </summary>
    void LightEnemies(SceneLight place)
    {
        var light = LightLayer(LitApart, place);
        light.Key = place.Key * 1.4f;
        light.Rim = place.Rim * 2.5f;
        light.Sky = place.Sky * 2.5f;
        light.Side = place.Side * 2.5f;
        light.Ground = place.Ground * 2;
        light.Haze = place.Haze with { W = place.Haze.W * 0.3f };
        // In a tunnel, where things fade early, enemies are seen from farther away.
        light.Edge = place.Edge == default ? default : Vector2.Max(place.Edge, OpenEdge);
    }

    /// <summary>
    /// Gives the scenery that passes by less light than the ships and more haze, as it is neither shot at nor dodged.
    /// </summary>
    void DimPassing(SceneLight place)
    {
        foreach (var row in m_ListAnis)
            row.Node.SetLayers(Layers.Number(Scenery));
        var light = LightLayer(Scenery, place);
        light.Key = place.Key * 0.5f;
        light.Rim = place.Rim * 0.7f;
        light.Sky = place.Sky;
        light.Side = place.Side;
        light.Ground = place.Ground;
        light.Haze = place.Haze with { W = place.Haze.W * 1.6f };
        light.Edge = place.Edge;
    }

    SceneLight LightLayer(string layer, SceneLight place)
    {
        var light = new Node($"lightOf{layer}", tran).Add<SceneLight>();
        light.KeyDirection = place.KeyDirection;
        light.RimDirection = place.RimDirection;
        light.Mask = Layers.Mask(layer);
        return light;
    }

    static Vector3 LightOf(Color colour) => new(colour.Real.R, colour.Real.G, colour.Real.B);
}
