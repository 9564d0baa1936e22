using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Values for the feel of battles: the squad's movement, numbers that float up, the shaking of the camera, warnings. The first
/// instance stays for all battles. Sizes are in canvas units, speeds and delays in seconds.
/// </summary>
public sealed class DESIGN_VALUES : Component
{
    public enum CAM_EFF_TYPE
    {
        ROTATION_X,
        ROTATION_Y,
        ROTATION_Z,
        POSITION_X,
        POSITION_Y,
        POSITION_Z,
    }

    public static DESIGN_VALUES ins => live.OrNull()!;

    // The way in which wingmen follow the lead.
    public float SQUARD_SPEED = 0.9f;
    public float SQUARD_SPEED_DELAY = 0.05f;
    public float SQUARD_TARGET = 20;
    public float SQUARD_TARGET_DEALAY = 5;
    public float SQUARD_MOVE_Z1 = 8;
    public float SQUARD_MOVE_Z2 = 2;
    public float SQUARD_MOVE_Z_TIME1 = 2;
    public float SQUARD_MOVE_Z_TIME2 = 0.5f;

    // Numbers that float up: damage, buffs, items.
    public int DMG_FONT_SIZE = 23;
    public Vector2 DMG_POSITION;
    public Color DMG_COLOR = Color.White;
    public Vector2 BUFF_POSITION = new(0, 40);
    public Vector2 ITEM_POSITION = new(0, 60);
    public Color ITEM_COLOR = new(1, 0.85f, 0.45f);
    public int ITEM_FONT_SIZE = 22;

    // The shield that comes up, and the engines.
    public float EFF_SHIELD_UP_SPEED = 32;
    public float EFF_SHIELD_UP_ENDTIME = 25;
    public float THROTTLE_BOOSTER = 0.5f;
    public float RATE_INTRO_BOOSTER = 2;
    public float RATE_CHANGE_BOOSTER = 2;

    // For trying values out in a battle: the button for automatic flight also shakes the camera by the values of EFF00, or
    // breaks the shield.
    public bool TEST_CAM_EFF;
    public bool TEST_SHIELD_BROKEN;

    // The shaking of the camera: when it is tried out, at bombs, and at explosions near, farther and far away. CNT is the number
    // of swings, Y their size in degrees, TIME their seconds, and DIS the distance up to which an explosion is felt. A camera that
    // is moved instead of turned, by Y metres, shakes only what is near.
    public CAM_EFF_TYPE TYPE_CAM_EFF = CAM_EFF_TYPE.ROTATION_X;
    public float CNT_CAM_EFF00 = 2;
    public float Y_CAM_EFF00 = 0.08f;
    public float TIME_CAM_EFF00 = 0.12f;
    public float CNT_CAM_EFF_BOMB = 6;
    public float Y_CAM_EFF_BOMB = 0.5f;
    public float TIME_CAM_EFF_BOMB = 0.6f;
    public float DIS_CAM_EFF01 = 60;
    public float CNT_CAM_EFF01 = 5;
    public float Y_CAM_EFF01 = 0.3f;
    public float TIME_CAM_EFF01 = 0.45f;
    public float DIS_CAM_EFF02 = 150;
    public float CNT_CAM_EFF02 = 4;
    public float Y_CAM_EFF02 = 0.12f;
    public float TIME_CAM_EFF02 = 0.35f;
    public float DIS_CAM_EFF03 = 300;
    public float CNT_CAM_EFF03 = 3;
    public float Y_CAM_EFF03 = 0.05f;
    public float TIME_CAM_EFF03 = 0.25f;

    // The edge of the picture, when the shield breaks and while the hull is low.
    public Color COLOR_SHIELD_BROKEN = new(0.35f, 0.7f, 1);
    public float VIGNETTE_SHIELD_BROKEN = 0.45f;
    public float SHOW_SPEED_SHIELD_BROKEN = 0.1f;
    public float HIDE_SPEED_SHIELD_BROKEN = 0.5f;
    public Color COLOR_HP_WARNING = new(1, 0.25f, 0.2f);
    public float LOOP_HP_WARNING = 0.7f;
    public float SHOW_SPEED_HP_WARNING = 0.5f;
    public float ALPHA_HP_WARNING = 1;
    public float VIGNETTE_HP_WARNING = 0.5f;

    protected override void OnCreated()
    {
        if (live != null)
        {
            World.Destroy(Node);
            return;
        }
        live = this;
        Scenes.Keep(Node);
    }

    static DESIGN_VALUES? live;
}
