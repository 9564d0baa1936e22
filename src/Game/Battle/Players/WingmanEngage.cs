using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A fight that a waiting lead has off screen. It is only noted: nobody is damaged, but pilots in a fight speak other lines. It
/// lasts until the lead comes again.
/// </summary>
/// <param name="wingmanAttack_DPS">The damage that the lead would do in a second.</param>
/// <param name="wingmanAttack_Start">The start, by the lead's clock.</param>
/// <param name="wingmanAttack_Time">The end that the enemy's row names, by the lead's clock.</param>
public readonly record struct EngageData(
    float wingmanAttack_DPS,
    double wingmanAttack_Start,
    double wingmanAttack_Time
);

/// <summary>The fights of waiting leads against enemies that got away, and the call that a lead is ready to come.</summary>
[SceneSingleton]
public sealed class WingmanEngage : Component
{
    // Switches of the buttons' animators.
    public const string COMBAT = "Combat";
    public const string SKILL = "Skill";
    public const string WARNING = "Warning";

    /// <summary>The fights of each lead, by its <see cref="Player.pos_index"/>.</summary>
    [NotCopied]
    public List<EngageData>[] arrEngae = [];

    /// <summary>Whether the player has been told that this lead is ready.</summary>
    [NotCopied]
    public bool[] readyChange = [];

    public void Init()
    {
        if (arrEngae.Length == 0)
            arrEngae = [.. Buttons.Select(static _ => new List<EngageData>())];
        readyChange = new bool[arrEngae.Length];
        EngageClearAll();
    }

    /// <summary>Ends the fights of a lead, and all marks on its button.</summary>
    public void EngageClear(int idx)
    {
        if (idx >= arrEngae.Length)
            return;
        arrEngae[idx].Clear();
        readyChange[idx] = false;
        var button = Buttons[idx];
        button.wingman.obj.SetActive(false);
        button.lblHPWarning.obj.SetActive(false);
        button.lblReadyChange.obj.SetActive(false);
        button.lblReadySkill.obj.SetActive(false);
        button.ani.Set(COMBAT, false);
        button.ani.Set(SKILL, false);
        button.ani.Set(WARNING, false);
    }

    public void EngageClearAll()
    {
        for (int i = 0; i < arrEngae.Length; i++)
            EngageClear(i);
    }

    /// <summary>
    /// Gives an enemy that has left the screen alive to a waiting lead, if possible to one on the side where the enemy went.
    /// </summary>
    public void EngageStart(Enemy enemy, float posX)
    {
        if (!enemy.data_enemy!.is_move_end || enemy.GetWingmanAttackTime() <= 0 || enemy.GetWingmanAttackDPS() <= 0)
            return;
        int chosen = ChooseLead(enemy.wingmainAttak_dir);
        if (chosen == -1)
            return;
        var ship = PlayManager.ins.list_player[chosen]!;
        double now = ship.GetTime();
        arrEngae[chosen]
            .Add(
                new(
                    enemy.GetWingmanAttackDPS() * (1 + ship.Wingman_damage_per),
                    now,
                    now + enemy.GetWingmanAttackTime()
                )
            );
    }

    /// <summary>Tells the player when a waiting lead is ready to come again.</summary>
    public void UpdateWingMainDamage()
    {
        for (int i = 0; i < arrEngae.Length; i++)
        {
            if (!IsWaiting(i))
                continue;
            var button = Buttons[i];
            bool isReady = !button.m_CoolTimeParentAniObj.IsActive;
            if (isReady == readyChange[i])
                continue;
            readyChange[i] = isReady;
            if (!isReady)
                continue;
            SoundManager.Instance.UIPlaySound(ReadySound);
            button.ani.Play("ReadyChange");
            Display.uiMsg.ShowWingmanReady(PlayManager.ins.list_player[i]!.data_ship);
        }
    }

    /// <summary>Whether the lead at this index is in a fight.</summary>
    public bool CheckEngage(int value) => value < arrEngae.Length && arrEngae[value].Count > 0;

    /// <summary>Ends all fights and the warning on the display, as the battle ends.</summary>
    public void GameEnd()
    {
        EngageClearAll();
        if (Display.status.objWarning.IsShown)
            Display.status.wavePrint.HideWarning();
    }

    const int ReadySound = 90033;

    static UIManager Display => PlayManager.ins.mgrUI;

    static UIChangeButton[] Buttons => Display.btnChange;

    /// <summary>The index of a lead that waits, if possible with its button on a side; -1 if no lead waits.</summary>
    /// <param name="side">A value of <see cref="Enemy.wingmainAttak_dir"/>.</param>
    int ChooseLead(int side)
    {
        var wanted = side switch
        {
            Enemy.PassedLeft => Display.rectL.Node,
            Enemy.PassedRight => Display.rectR.Node,
            _ => null,
        };
        int chosen = -1;
        for (int i = 0; i < arrEngae.Length; i++)
        {
            if (!IsWaiting(i))
                continue;
            chosen = i;
            if (wanted != null && Buttons[i].tran.Parent == wanted)
                break;
        }
        return chosen;
    }

    static bool IsWaiting(int lead) =>
        lead < PlayManager.ins.list_player.Length
        && PlayManager.ins.list_player[lead].OrNull() is { data.hp: > 0 } ship
        && ship != PlayManager.ins.player;
}
