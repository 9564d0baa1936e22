using Vimra.Engine;

namespace Vimra.Game;

// Items that destroyed ships leave behind.
public partial class WaveManager
{
    /// <param name="value">The item's row among the enemies.</param>
    [ToBuild]
    public Enemy? CreateItem(int value, FieldShip valueship, ITEM_DROP_DATA data) => default;

    /// <summary>Sends an item to the player.</summary>
    [ToBuild]
    public void SetItemUserFollowGet(Enemy item, FieldShip? valueship, bool isRandom, float speed) { }

    /// <summary>Scatters an item in the field, from where it drifts back.</summary>
    [ToBuild]
    public void SetItemBaseShow(Enemy item, FieldShip? valueship) { }

    [ToBuild]
    public void AddItem(Enemy item) { }

    [ToBuild]
    public void RemoveItem(Enemy item) { }

    [ToBuild]
    public void FollowItemAll() { }
}
