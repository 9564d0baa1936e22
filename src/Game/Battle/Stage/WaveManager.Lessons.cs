using Vimra.Engine;
using static Vimra.Game.ACT_TYPE;
using STYPE = Vimra.Game.SHOW_ENEMY_DATA.STYPE;

namespace Vimra.Game;

// Rows that teach: they point at things, bring wingmen, and hold the battle until the player has done something.
public partial class WaveManager
{
    [Act(ACT_TYPE.TutorialEvent)]
    void GiveLesson(WaveEvent it) => GiveLesson(it.value);

    static void GiveLesson(int group)
    {
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is not { } lessons
            || PLAY_DATA.ins.dataTutorialIngameEvent is not { } table
        )
            return;
        if (table.GetEventGrup(group) is not { } steps)
        {
            Log.Warning($"There is no lesson {group}.");
            return;
        }
        lessons.AddTutorialEvents(steps);
        if (lessons.m_NowEnvet is null)
            lessons.NextTutorialEnvet();
    }

    [Act(ACT_TYPE.TutorialMoveGuide)]
    void ShowMoveGuide(WaveEvent it) => Battle.mgrUI.m_TutorialMoveGuide.OrNull()?.SetActive(it.value != 0);

    /// <summary>Gives the lead ship another wingman, where there is room.</summary>
    [Act(TutorialWingManCall)]
    void GiveWingman(WaveEvent it)
    {
        if (Battle.player.OrNull() is not { } lead)
            return;
        int left = lead.pos_index * 2;
        for (int place = left; place <= left + 1; place++)
            if (Battle.list_squad[place] == null)
            {
                PLAY_DATA.ins.PLAY_WING[place] = it.value;
                Battle.mgrStage.SetSquadShip(it.value, place, place == left);
                return;
            }
    }

    /// <summary>Fires a shot that comes from no ship.</summary>
    [Act(SkillIDCall)]
    void Shoot(WaveEvent it)
    {
        if (it.Stype != STYPE.Power || !PLAY_DATA.ins.dataSkill.dic.TryGetValue(it.value, out var skill))
            return;
        var shot = new SHOT_DATA { data = skill };
        if (Battle.mgrBullet.ShotBullet(shot, it.Dir, it.svalue, null).OrNull() is { } bullet)
            m_CheckList[it.Id] = bullet;
    }

    /// <summary>Points at an enemy or a shot that another row has brought.</summary>
    [Act(HighlightUICall)]
    void PointAt(WaveEvent it)
    {
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is not { } lessons
            || !m_CheckList.TryGetValue(it.value, out var found)
            || found.OrNull() is null
        )
            return;
        m_CheckList.Remove(it.value);
        if (found is Bullet bullet)
            lessons.m_Missile = bullet;
        var place =
            found is Enemy enemy && enemy.shipModel != null
                ? enemy.shipModel.GetColTran().Position
                : found.tran.Position;
        Battle.mgrCon.ConvertVecScreenPopup(ref place);
        lessons.ShowPos(place);
    }

    /// <summary>
    /// Holds the battle until the player uses the special skill. A value of 0 hides the buttons of the skills instead.
    /// </summary>
    [Act(btnVimraCall)]
    void AskForSpecialSkill(WaveEvent it)
    {
        var change = Battle.mgrUI.change;
        var speech = Battle.mgrUI.uiShortDialogue;
        if (it.value == 0)
        {
            change.btnSpecial.SetActive(false);
            change.btnVimra.SetActive(false);
        }
        else if (speech.isDoingCenterAni)
        {
            speech.m_IsVimraBtnShow = true;
            Battle.HoldStill();
        }
        else
            change.AskForVimra();
    }
}
