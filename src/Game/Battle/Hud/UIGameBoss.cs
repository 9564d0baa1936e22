using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A great enemy's name and what is left of it, at the top of the picture.</summary>
public sealed class UIGameBoss : Component
{
    public Node obj;
    public Node objHP;
    public Rect rectHP;
    public Text txtBossName;

    // What is left slides down, and a trail follows it.
    public Node objSliderHP;
    public Node objSliderDMG;
    public Slider sliderHP;
    public Slider sliderDMG;
    public Node objSliderHPLine;

    /// <summary>The faces of the bar: still, and for a while after each hit.</summary>
    public Node objNotHitSlider;
    public Node objHitSlider;
    public Slider sliderNotHitHP;
    public Image imgNotHitHP;
    public Image imgHitHP;
    public Node objMission;
    public Rect rectMission;
    public Image imgMission;
    public Text txtMissionCnt;

    public float hp_max;
    public float hp;

    /// <summary>The large ship that it shows when there is no great enemy, and the row that it waits for; 0 for none.</summary>
    [Fresh]
    public Enemy? enemyMother;
    public int index_mother;
    public bool is_boss;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Show() { }

    [ToBuild]
    public void GetBossHP() { }

    [ToBuild]
    public void GetBossHP(Enemy? value) { }

    [ToBuild]
    public void SetBoss(Enemy? value) { }

    [ToBuild]
    public void PrintHP() { }

    [ToBuild]
    public void PrintHP(Enemy? value) { }

    [ToBuild]
    public void ShowMother(int value) { }

    [ToBuild]
    public void UpdateMother() { }

    [ToBuild]
    public void ActiveHP(bool isValue) { }

    [ToBuild]
    public void UpdateMission(WAVE_MISSION_DATA data, int cnt) { }
}
