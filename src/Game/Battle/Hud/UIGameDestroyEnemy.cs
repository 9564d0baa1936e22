using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The names of those who have just been destroyed: the newest comes in below, the older ones rise and fade.</summary>
public sealed class UIGameDestroyEnemy : Component
{
    public Node obj;
    public Node tran;
    public UIGameDestroyEnemyItem templateLine;

    /// <summary>The first is being shown.</summary>
    public readonly Queue<string> listString = [];

    /// <summary>From below.</summary>
    public readonly List<UIGameDestroyEnemyItem> arrDestroy = [];

    /// <summary>Seconds for each name.</summary>
    public float speed = 0.38f;

    [ToBuild]
    public void Init() { }

    public void StartGame() { }

    [ToBuild]
    public void AddDestroy(string value) { }

    [ToBuild]
    public void ShowString() { }

    [ToBuild]
    public void EndString() { }
}

/// <summary>A line of it.</summary>
public sealed class UIGameDestroyEnemyItem : Component
{
    public Node obj;
    public Rect rect;
    public Rect rectTxt;
    public Text txt;
    public UIObject objFrame;
    public Group group;
}
