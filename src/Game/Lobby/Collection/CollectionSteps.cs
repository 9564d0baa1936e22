using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Shows how much of a group the player has, and the steps at which it brings gifts.</summary>
public sealed class CollectionSteps : Component
{
    public Text txtName;
    public Text txtCount;
    public StageReward steps;

    public void SetData(UICollectionGroupData group)
    {
        txtName.Value = group.Name;
        txtCount.Value = $"{group.m_GetCount}/{group.Count}";
        txtName.Color = group.IsGetReward ? Color.Accent : Color.Named("paper");
        steps.SetData(GiftProgress.Of(group));
    }
}
