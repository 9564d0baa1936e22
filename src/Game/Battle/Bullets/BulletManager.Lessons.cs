using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST;

namespace Vimra.Game;

// The lesson in which a player learns to evade.
public partial class BulletManager
{
    /// <summary>The skill whose next shot begins the lesson; -1 while none is waited for.</summary>
    internal int EvadedSkill { get; private set; } = -1;

    /// <summary>Begins the lesson as soon as the shot is near.</summary>
    internal void TellLesson(Bullet bullet)
    {
        var place = bullet.tran.Position;
        var lead = Lead.GetTargetPos();
        if (place.Z <= lead.Z || Vector3.Distance(place, lead) >= Lead.widthCol + NearEnough)
            return;
        EvadedSkill = -1;
        PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull()?.Happen();
    }

    /// <summary>The distance between the shot and the lead's hull at which the lesson begins.</summary>
    const float NearEnough = 150;

    /// <summary>Finds out whether the lesson waits for a shot. Called each frame, because lessons come and go.</summary>
    void FindLesson() =>
        EvadedSkill =
            PlayManager.ins.mgrUI.m_UIInGameBattleTutorial.OrNull() is { m_NowEnvet: { } lesson } lessons
            && lessons.IsCheckTutorialEvent(TUTORIAL_EVENT_CODE.Event_Evade_Start)
                ? lesson.m_Val
                : -1;
}
