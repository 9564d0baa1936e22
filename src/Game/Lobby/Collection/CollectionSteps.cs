using Vimra.Engine;

namespace Vimra.Game;

/// <summary>How much of a collection the player has, on the way to its gifts.</summary>
public sealed class CollectionSteps : Component
{
    public Text txtName;
    public Text txtCount;
    public StageReward steps;

    /// <summary>Calls the player while one of them can be taken.</summary>
    public Node objReady;

    public void SetData(UICollectionGroupData group)
    {
        bool isReady = group.IsGetReward;
        txtName.Value = group.Name;
        txtCount.Value = $"{group.m_GetCount}/{group.Count}";
        txtName.Color = isReady ? Color.Accent : Color.Named("paper");
        steps.SetData(
            new(
                group.m_GetCount,
                [.. group.Steps.Select(static it => it.RewardCondition)],
                group
                    .m_RewardStates.Index()
                    .Where(static it => it.Item == RewardState.Complete)
                    .Select(static it => it.Index)
                    .ToHashSet()
            )
        );
        objReady.SetActive(isReady);
    }
}
