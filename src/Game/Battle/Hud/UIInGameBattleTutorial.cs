using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lessons during a battle: they point at something, say a sentence, and wait for the player to do it.</summary>
public sealed class UIInGameBattleTutorial : Component
{
    public Node m_Obj;

    /// <summary>The hole over a button.</summary>
    public Node m_ButtonRectObj;

    /// <summary>Runs once, when what is pointed at is pressed.</summary>
    public Action? m_CallBack;
    public Bullet? m_Missile;

    /// <summary>The lesson that is given or waits for its moment.</summary>
    public TUTORIAL_INGAME_EVENT_DATA? m_NowEnvet;
    public Enemy? m_CheckEnemy;

    /// <summary>How often it has happened, for lessons that count.</summary>
    public int m_CheckCount;

    [ToBuild]
    public void Init() { }

    [ToBuild]
    public void Hide() { }

    [ToBuild]
    public void ShowPos(Vector3 pos) { }

    [ToBuild]
    public void ShowBtnPos(Vector3 pos) { }

    [ToBuild]
    public void ShowBoxPos(Rect tran) { }

    [ToBuild]
    public void SetEvadeMode() { }

    [ToBuild]
    public void AddTutorialEvents(List<TUTORIAL_INGAME_EVENT_DATA> addevents) { }

    [ToBuild]
    public void NextTutorialEnvet() { }

    [ToBuild]
    public void PlayEvent() { }

    [ToBuild]
    public void CheckPause() { }

    /// <summary>The lesson waits for this, and has not been given.</summary>
    [ToBuild]
    public bool IsCheckTutorialEvent(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE checkcode) => default;

    [ToBuild]
    public void SetItemDropTutorial(float time, Enemy item) { }
}
