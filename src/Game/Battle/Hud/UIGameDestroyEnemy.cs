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

    public void Init()
    {
        listString.Clear();
        while (arrDestroy.Count < Lines)
        {
            var line = arrDestroy.Count == 0 ? templateLine : Node.Copy(templateLine, tran);
            arrDestroy.Add(line);
        }
        foreach (var it in arrDestroy)
            it.SetActive(false);
    }

    public void StartGame() { }

    public void AddDestroy(string value)
    {
        if (!obj.IsActive || value.Length == 0)
            return;
        listString.Enqueue(value);
        if (listString.Count == 1)
            ShowString();
    }

    /// <summary>All names rise by a line, and the next comes in below.</summary>
    public void ShowString()
    {
        for (int k = arrDestroy.Count - 1; k >= 0; k--)
        {
            var line = arrDestroy[k];
            line.SetActive(k == 0 || arrDestroy[k - 1].Node.IsActive);
            if (!line.Node.IsActive)
                continue;
            Tween.Cancel(line);
            if (k > 0)
                line.txt.Value = arrDestroy[k - 1].txt.Value;
            line.rect.Anchored = new(k == 0 ? 100 : 0, heights[k]);
            line.group.Alpha = alphas[k];
            Tween.Anchored(line, new(0, heights[k] + (k == 0 ? 0 : 16)), speed, Ease.OutQuad);
            Tween.Alpha(line.group, alphas[k + 1], speed, Ease.OutQuad);
        }
        arrDestroy[0].txt.Value = listString.Peek();
        CancelCall(EndString);
        After(speed, EndString);
    }

    public void EndString()
    {
        listString.TryDequeue(out _);
        if (listString.Count > 0)
            ShowString();
    }

    const int Lines = 4;
    static readonly float[] heights = [-48, -48, -32, -16];
    static readonly float[] alphas = [0, 1, 0.4f, 0.1f, 0];
}

/// <summary>A line of it.</summary>
public sealed class UIGameDestroyEnemyItem : Component
{
    public Node obj;
    public Rect rect;
    public Text txt;
    public Group group;
}
