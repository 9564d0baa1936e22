using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What hands do in a battle besides steering: change the lead, fire the special skill, let the ship fly by itself, leave.</summary>
public sealed partial class UIChange : Component
{
    public const string GAME_PLAY_AUTO = "GAME_PLAY_AUTO";
    public const string Special_Activate = "Special_Activate";
    public const string Bonus_Activate = "Bonus_Activate";

    [Fresh]
    public bool is_obj_visible;
    public Node obj;
    public UIGameWingmanSpeech wingmanSpeech;

    /// <summary>By lead. They stand on the display's left and right.</summary>
    [Fresh]
    public UIChangeButton[] btnChange = [];
    public Node objLockPlane;
    public Image imgPlane;
    public Node objInfo;
    public Text txtInfo;
    public UIGameSpecialSkillBtn btnSpecial;
    public ButtonObject btnLobby;
    public ButtonObject btnInfo;

    /// <summary>The pause after a change, in seconds: the last one, and by the number of wingmen.</summary>
    public float coolTime;
    public float coolTimeWingmanNone;
    public float coolTimeWingmanOne;
    public float coolTimeWingmanTwo;

    /// <summary>When each lead can come again; -1 for at once.</summary>
    public double[] coolTimeNext = [-1, -1, -1];
    public float globalCool;
    public double globalCoolNext = -1;
    public bool[] m_CoolTimeIsActive = new bool[3];

    /// <summary>0: the player steers. 1: the ship flies by itself. 2: it also uses its special skill and changes.</summary>
    public int idx_auto;

    /// <summary>When the special skill was last used and the lead last changed, by the battle's clock.</summary>
    public double time_skill;
    public double time_tag;

    // When the ship decides by itself: seconds, enemies in sight, a fraction of the hull.
    public float FullAuto_SpSkill_ReadyCoolTime;
    public float FullAuto_SpSkill_UseCoolTime;
    public float FullAuto_SpSkill_ShipChangeCoolTime;
    public int FullAuto_SpSkill_MobCheck;
    public float FullAuto_ChangeSkill_SpCoolTime;
    public float FullAuto_ChangeSkill_HPCheck;

    /// <summary>The lead in front.</summary>
    public int cur_idx;
    public Color col_active = Color.White;

    // Counted for developers: shots of the guns, those at a target, their hits, and what the leads have taken.
    public int BeamShot;
    public int BeamShotAim;
    public int BeamHit;
    public int DamageCount;
    public float DamageValue;

    /// <summary>While it is set, nobody changes ships.</summary>
    public bool m_IsPauseHide;
    public int show_vimra_index = -1;
    public ButtonObject btnVimra;
    public Animator aniVimraBtn;
    public Rect rectBG;
    public Image imgBG;
    public UIObject uiBottom;

    /// <summary>Seconds that buffs add to the pause after a change.</summary>
    public float m_TagCoolTimeAdd;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Reset() { }

    [ToBuild]
    public void InitBtnVimra() { }

    [ToBuild]
    public void Show(bool isChange) { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void HideChangeBtn(bool isShow) { }

    [ToBuild]
    public void ShowChangeBtn() { }

    /// <summary>Brings the buttons in, in so many seconds.</summary>
    [ToBuild]
    public void ShowChangeBtn(float playtime) { }

    /// <summary>Takes them out while something else is shown.</summary>
    [ToBuild]
    public void PauseChangeBtn(float time) { }

    /// <summary>Mirrors the button of a lead that stands on the left.</summary>
    [ToBuild]
    public void SetBtnRevers(int idx, bool isRevers) { }

    /// <summary>Its frame.</summary>
    [ToBuild]
    public void UpdateChangeDelay() { }

    [ToBuild]
    public void RefreshCoolTime() { }

    [ToBuild]
    public void InitSetAuto() { }

    [ToBuild]
    public void ClickAuto() { }

    [ToBuild]
    public void ClickChangeButton(int idx) { }

    /// <summary>Changes the lead if the player may.</summary>
    [ToBuild]
    public bool ClickChange(int idx) => default;

    [ToBuild]
    public void ClickVimra() { }

    [ToBuild]
    public void ClickVimra(bool isAuto) { }

    /// <summary>The lesson presses the button.</summary>
    [ToBuild]
    public void TuTorialClickVimra() { }

    /// <summary>Leaves the battle.</summary>
    [ToBuild]
    public void ClickLobby() { }
}
