using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows rewards that are collected together: row after row lights up and moves to the end, until the player presses or closes
/// the screen. The action passed as <c>end</c> runs once in any case.
/// </summary>
/// <param name="screen">The screen with the rows.</param>
/// <param name="btnLockPlane">Takes all presses while the rows are shown.</param>
public sealed class QuestShow(Component screen, UIReuseGrid grid, Node btnLockPlane)
{
    public bool IsRunning => end is not null;

    /// <param name="rows">All rows of the list. Collected ones are moved to its end.</param>
    /// <param name="each">Called with each collected row, to count its rewards.</param>
    public void Start(
        List<UIQuestData> rows,
        IReadOnlyList<UIQuestData> collected,
        Action<UIQuestData> each,
        Action end
    )
    {
        End();
        // The player may have left before the reply came.
        if (!grid.IsShown)
        {
            end();
            return;
        }
        this.end = end;
        grid.SetPosition(0);
        btnLockPlane.SetActive(true);
        show = screen.StartRoutine(Collect(rows, collected, each));
    }

    /// <summary>Whether back has ended the show instead of closing the screen.</summary>
    public bool TakesBack(bool isHome)
    {
        if (!IsRunning || isHome)
            return false;
        End();
        return true;
    }

    public void End()
    {
        btnLockPlane.SetActive(false);
        var next = end;
        end = null;
        show?.Stop();
        next?.Invoke();
    }

    const int CollectSound = 90079;
    const float RowStep = 192;

    Routine? show;
    Action? end;

    IEnumerator<Wait> Collect(List<UIQuestData> rows, IReadOnlyList<UIQuestData> collected, Action<UIQuestData> each)
    {
        yield return Wait.Seconds(0.1f);
        foreach (string id in collected.Select(static it => it.RecordID))
        {
            // The answer may have brought other rows, or the player has opened another tab since.
            int at = rows.FindIndex(it => it.RecordID == id);
            if (at < 0)
                continue;
            var quest = rows[at];
            grid.BringIntoSight(at, 0.2f);
            var cell = grid.GetScrollViewCell(quest) as UILobbyQuestItem;
            cell.OrNull()?.objGetAllFX.SetActive(true);
            SoundManager.Instance.OrNull()?.UIPlaySound(CollectSound);
            yield return Wait.Seconds(0.15f);
            cell.OrNull()?.Close();
            each(quest);
            yield return Wait.Seconds(0.25f);
            quest.Rewarded = true;
            rows.RemoveAt(at);
            rows.Add(quest);
            grid.ChangeItemIndex(at, rows.Count - 1);
            foreach (var below in grid.CellListData)
                if (below.Index >= at)
                    below.MoveIn(new(0, -RowStep), 0.15f);
            yield return Wait.Seconds(0.1f);
        }
        yield return Wait.Seconds(0.3f);
        End();
    }
}
