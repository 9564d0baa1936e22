using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Values for the feel of battles: the squad's movement, numbers that float up, the shaking of the camera, warnings. The first
/// instance stays for all battles.
/// </summary>
public sealed class DESIGN_VALUES : Component
{
    /// <summary>The axis about which the camera turns when it shakes, or along which it moves.</summary>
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

    /// <summary>The speed of the first wingman, as a share of the lead's.</summary>
    public float SQUARD_SPEED = 0.9f;

    /// <summary>The share by which the second wingman is slower than the first one.</summary>
    public float SQUARD_SPEED_DELAY = 0.05f;

    /// <summary>
    /// How fast the goal of the first wingman follows the lead: times the seconds of a frame, the share of the way.
    /// </summary>
    public float SQUARD_TARGET = 20;

    /// <summary>The part of <see cref="SQUARD_TARGET"/> that the second wingman lacks.</summary>
    public float SQUARD_TARGET_DEALAY = 5;

    /// <summary>The metres that the left wingman drifts ahead and back.</summary>
    public float SQUARD_MOVE_Z1 = 8;

    /// <summary>The metres that the right wingman drifts farther.</summary>
    public float SQUARD_MOVE_Z2 = 2;

    /// <summary>The seconds that the left wingman takes to drift to its next place.</summary>
    public float SQUARD_MOVE_Z_TIME1 = 2;

    /// <summary>The seconds that the right wingman takes longer.</summary>
    public float SQUARD_MOVE_Z_TIME2 = 0.5f;

    // Texts that float up from a ship. The size and colour of DMG are also those of buffs. POSITION is their distance from the
    // ship, in metres.
    public int DMG_FONT_SIZE = 23;
    public Vector2 DMG_POSITION;
    public Color DMG_COLOR = Color.White;
    public Vector2 BUFF_POSITION = new(0, 40);
    public Vector2 ITEM_POSITION = new(0, 60);
    public Color ITEM_COLOR = new(1, 0.85f, 0.45f);
    public int ITEM_FONT_SIZE = 22;

    /// <summary>The metres a second at which a band of light runs along a ship when its shield comes up.</summary>
    public float EFF_SHIELD_UP_SPEED = 32;

    /// <summary>The place along the ship at which this band ends, in metres and not in seconds.</summary>
    public float EFF_SHIELD_UP_ENDTIME = 25;

    /// <summary>The throttle of a ship's engines in an ordinary flight, from 0 to 1.</summary>
    public float THROTTLE_BOOSTER = 0.5f;

    /// <summary>How many times stronger the engines burn during the opening.</summary>
    public float RATE_INTRO_BOOSTER = 2;

    /// <summary>How many times stronger the engines burn while a ship arrives.</summary>
    public float RATE_CHANGE_BOOSTER = 2;

    /// <summary>For trying values out: the button for automatic flight also shakes the camera, by the values of EFF00.</summary>
    public bool TEST_CAM_EFF;

    /// <summary>For trying values out: the button for automatic flight also shows how a shield breaks.</summary>
    public bool TEST_SHIELD_BROKEN;

    // The shaking of the camera: EFF00 when it is tried out, BOMB when the lead crashes or uses a heavy skill, and EFF01 to
    // EFF03 at explosions near, farther and far away. CNT is the number of swings, Y their size in degrees, TIME the seconds of
    // all ways out (the ways back take as long again), and DIS the metres up to which an explosion is felt. A camera that is
    // moved instead of turned, by Y metres, shakes only what is near.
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

    // The edge of the picture, when the shield breaks and while the hull is low. VIGNETTE is the share of the picture that stays
    // free, SPEED the seconds of the change, and LOOP the seconds between two pulses.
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
