/*
 * Collects notices from two sources in one queue and shows them one at a time on a single node.
 * Finished quests come in through a screen call; returned scouts are found by polling in the
 * routine, which also empties the queue. Sets in PLAY_DATA remember the ids already announced, so
 * neither check queues the same one twice.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Short notices of what has been completed in the background: quests, missions of ships, scouts that are back. They wait for each
/// other, and the last one stays a little longer.
/// </summary>
public sealed class UIToastAlarm : Component
{
    public Node item = null!;
    public Image imgIcon = null!;
    public Text txtMessage = null!;

    /// <summary>Seconds that a notice stays, and when others wait.</summary>
    public float normalViewTime = 2.5f;
    public float nextExistViewTime = 1.2f;

    public void InputData(int recordID, TOAST_TYPE type) => queue.Enqueue((recordID, type));

    protected override void OnCreated()
    {
        item.SetActive(false);
        NetworkManager.Screens.Join(ScreenCall.QuestsMoved, this, CheckQuests, alsoHidden: true);
    }

    protected override void OnStarted() => StartRoutine(CheckRoutine());

    readonly Queue<(int Id, TOAST_TYPE Type)> queue = [];

    static PLAY_DATA Data => PLAY_DATA.ins;

    void CheckQuests()
    {
        // Add stands last because it also records the quest: earlier in the condition it would
        // mark an unfinished one as announced, and its notice would never come.
        foreach (var moved in NetworkManager.ins.dataQuestRe)
            if (
                Data.dataQuest.dic.TryGetValue(Utility.ToId(moved.RecordID), out var quest)
                && moved.Count >= quest.QuestCount
                && Data.toastMissionCheck[TOAST_TYPE.Quest].Add(quest.Id)
            )
                InputData(quest.Id, TOAST_TYPE.Quest);
    }

    void CheckScouts()
    {
        var now = NetworkManager.ins.GetCurrentTime();
        foreach (var (id, scout) in NetworkManager.ins.userData.ScoutGroupData.ScoutList)
            if (scout.EndDate <= now && Data.toastScoutCheck.Add(id))
                InputData(Utility.ToId(id), TOAST_TYPE.Scout);
    }

    IEnumerator<Wait> CheckRoutine()
    {
        while (!Data.IS_GUEST)
        {
            yield return Wait.Seconds(1);
            // Scouts are looked for only between runs of notices: one that returns while the queue
            // is being shown waits until it is empty.
            CheckScouts();
            while (queue.TryDequeue(out var next))
            {
                Show(next.Id, next.Type);
                float shown = 0;
                // The limit is read anew each frame: if another notice arrives after 1.5 seconds,
                // this one is already past 1.2 and goes at once instead of staying until 2.5.
                while (shown < (queue.Count > 0 ? nextExistViewTime : normalViewTime))
                {
                    yield return Wait.Frame;
                    shown += Time.Delta;
                }
                Tween.Alpha(item, 0, 0.2f);
                // Longer than the fade of 0.2 seconds, so that the node isn't switched off while
                // it can still be seen.
                yield return Wait.Seconds(0.25f);
                item.SetActive(false);
            }
        }
    }

    void Show(int id, TOAST_TYPE type)
    {
        imgIcon.Sprite = UIModelThumbs.Current?.GetUIPlayLobbySprite(
            Data.dataToastAlarm.dicType.GetValueOrDefault(type)?.Icon ?? ""
        );
        txtMessage.Value = TextOf(id, type);
        item.SetActive(true);
        if (item.Get<Group>() is { } group)
            group.Alpha = 0;
        Tween.Alpha(item, 1, 0.2f);
    }

    /// <summary>
    /// An id without a row falls back to text 0.
    /// </summary>
    static string TextOf(int id, TOAST_TYPE type) =>
        type switch
        {
            TOAST_TYPE.Quest => Utility.GetString(
                Data.dataQuest.dic.GetValueOrDefault(id)?.StringId ?? 0,
                Data.strQuest,
                isName: true
            ),
            TOAST_TYPE.Scout => Utility.GetString(
                Data.dataScout.dic.GetValueOrDefault(id)?.stringID ?? 0,
                Data.strScout,
                isName: true
            ),
            _ => "",
        };
}
