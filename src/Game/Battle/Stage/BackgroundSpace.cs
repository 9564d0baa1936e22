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

    /// <summary>Where the place turns to.</summary>
    public Vector3 vecDirRot;
    public ClearMode CAMERA_CLEAR_FLAG;

    public ENVIRONMENT_SOURCE ENVIRONMENT_TYPE;
    public Color AMBIENT_COLOR;
    public Color SKY_COLOR;
    public Color EQUATOR_COLOR;
    public Color GROUND_COLOR;

    public bool FOG_IS;
    public Color FOG_COLOR;
    public float FOG_START;
    public float FOG_END;

    // 0 for the usual.
    public float CAMERA_NEAR;
    public float CAMERA_FAR;
    public float CAMERA_BACK_FAR;

    /// <summary>Found out while it is set up; only a road has to say so beforehand.</summary>
    public MAP_TYPE mapType;

    /// <summary>Where the ground jumps ahead, and how far; -1 for a ground that doesn't.</summary>
    public int LOOP_START;
    public int LOOP_EDIT;

    /// <summary>The flow of guests, when not 0.</summary>
    public float LOCAL_SPEED;

    public Node obj;
    public Node tran;
    public BackgroundObject[] objects = [];
    public Node? tranGround;

    /// <summary>What is lowered to the height of the floor.</summary>
    public Node? tranGroundSpace;
    public Node? objGroundSpace;
    public Node[] tranLandMarkPosition = [];

    /// <summary>The set-up is done.</summary>
    [Fresh]
    public bool isInit;

    /// <summary>Places for landmarks, by the tile that they stand on.</summary>
    [Fresh]
    public Dictionary<string, List<Node>> dicLandmark = [];
    public Animator[] m_ListAnis = [];

    /// <summary>Grounds without end for the scenes of an epic stage.</summary>
    public BackgroundSpace[] EpicLoopBackground = [];

    public ObjShaderTriger? shaderTriger;

    /// <summary>The tint of ships outside all zones.</summary>
    public Color BASE_SHADER_COLOR;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void SetBackgoundY(float value) { }

    [ToBuild]
    public float GetBackgroundY() => default;

    [ToBuild]
    public void MovePause() { }

    [ToBuild]
    public void MoveResume() { }

    /// <param name="rotType">0 turns about x, 1 about y, 2 about z.</param>
    [ToBuild]
    public void SetRotationBg(float rot, float time, int rotType) { }

    [ToBuild]
    public void DeleteObjects() { }
}
