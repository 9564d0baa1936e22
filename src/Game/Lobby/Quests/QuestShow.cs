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

    /// <param name="rows">All rows of the list. Each collected one is marked and moved to the end as the player sees it.</param>
    /// <param name="each">Called with each collected row that the player sees, to count its rewards.</param>
    /// <param name="end">Has to show the final rows and sums, because a press skips those that haven't been shown.</param>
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

    /// <summary>Ends the show at once. Does nothing if none is running.</summary>
    public void End()
    {
        btnLockPlane.SetActive(false);
        var next = end;
        end = null;
        show.Stop();
        next?.Invoke();
    }

    // The seconds before the first row, and after the last one.
    const float StartSeconds = 0.1f;
    const float LastSeconds = 0.3f;

    // The seconds in which a row comes into sight, flashes and folds.
    const float ScrollSeconds = 0.2f;
    const float FlashSeconds = 0.15f;
    const float FoldSeconds = 0.25f;

    // The seconds in which the rows below move up, and until the next row is collected.
    const float MoveSeconds = 0.15f;
    const float NextSeconds = 0.1f;

    Routine show;

    // Runs at the end of the show; null while none is running.
    Action? end;

    IEnumerator<Wait> Collect(List<UIQuestData> rows, IReadOnlyList<UIQuestData> collected, Action<UIQuestData> each)
    {
        yield return Wait.Seconds(StartSeconds);
        foreach (string id in collected.Select(static it => it.RecordID))
        {
            // The answer may have brought other rows, or the player has opened another tab since.
            int at = rows.FindIndex(it => it.RecordID == id);
            if (at < 0)
                continue;
            var quest = rows[at];
            grid.BringIntoSight(at, ScrollSeconds);
            var cell = grid.GetScrollViewCell(quest) as UILobbyQuestItem;
            cell.OrNull()?.objGetAllFX.SetActive(true);
            SoundManager.Instance.UIPlaySound(SoundManager.ClaimSound);
            yield return Wait.Seconds(FlashSeconds);
            cell.OrNull()?.Close();
            each(quest);
            yield return Wait.Seconds(FoldSeconds);
            quest.Rewarded = true;
            rows.RemoveAt(at);
            rows.Add(quest);
            grid.ChangeItemIndex(at, rows.Count - 1);
            foreach (var below in grid.CellListData)
                if (below.Index >= at)
                    below.MoveIn(new(0, -grid.RowStep), MoveSeconds);
            yield return Wait.Seconds(NextSeconds);
        }
        yield return Wait.Seconds(LastSeconds);
        End();
    }
}
