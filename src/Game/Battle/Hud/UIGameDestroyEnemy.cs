using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The names of elite enemies that have just been destroyed. The newest comes in at the foot, those before it rise and fade.
/// </summary>
public sealed class UIGameDestroyEnemy : Component
{
    public Node obj;
    public Node tran;

    /// <summary>The lowest line. The others are copies of it.</summary>
    public UIGameDestroyEnemyItem templateLine;

    /// <summary>The name that is shown last, and those that wait for their turn.</summary>
    [NotCopied]
    public readonly List<string> listString = new(8);

    /// <summary>The lines, from the foot upwards.</summary>
    [NotCopied]
    public UIGameDestroyEnemyItem[] arrDestroy = [];

    public void Init()
    {
        CancelCalls();
        listString.Clear();
        if (arrDestroy.Length == 0)
        {
            arrDestroy = new UIGameDestroyEnemyItem[arrY.Length];
            arrDestroy[0] = templateLine;
            for (int k = 1; k < arrY.Length; k++)
                arrDestroy[k] = templateLine.Node.Copy(tran).Get<UIGameDestroyEnemyItem>()!;
        }
        Clear();
        obj.SetActive(false);
    }

    public void StartGame() => obj.SetActive(true);

    /// <summary>Adds a name, which comes when those before it have had their step.</summary>
    public void AddDestroy(string value)
    {
        if (!obj.IsActive || value.Length == 0)
            return;
        listString.Add(value);
        if (listString.Count > 1)
            return;
        CancelCalls();
        ShowString();
    }

    /// <summary>Moves each name to the next line, and shows the newest on the lowest.</summary>
    public void ShowString()
    {
        // From the top down, because each line takes the name of the one below it.
        for (int k = arrDestroy.Length - 1; k > 0; k--)
            TakeNameFromBelow(k);
        arrDestroy[0].obj.SetActive(true);
        Show(0, listString[0], from: new(Aside, arrY[0]), to: new(0, arrY[0]));
        After(speed, this, static it => it.EndString());
    }

    /// <summary>Ends a step. The next name comes, if one waits.</summary>
    public void EndString()
    {
        listString.RemoveAt(0);
        if (listString.Count > 0)
            ShowString();
        else
            After(Rest, this, static it => it.Clear());
    }

    /// <summary>The distance between two lines, which a name rises in a step.</summary>
    const float Step = 16;

    /// <summary>How far aside the newest name starts.</summary>
    const float Aside = 100;

    /// <summary>Seconds of a step.</summary>
    const float speed = 0.38f;

    /// <summary>Seconds after which the names are hidden.</summary>
    const float Rest = 3;

    // Where each line begins, and its alpha then. It changes to the alpha of the next line.
    static readonly float[] arrY = [-48, -48, -32, -16];
    static readonly float[] arrAlpha = [0, 1, 0.4f, 0.1f, 0];

    void TakeNameFromBelow(int place)
    {
        var below = arrDestroy[place - 1];
        var line = arrDestroy[place];
        line.obj.SetActive(below.obj.IsActive);
        if (!line.obj.IsActive)
            return;
        Show(place, below.txt.Value, from: new(0, arrY[place]), to: new(0, arrY[place] + Step));
        if (place != 1)
            return;
        // The name that was the newest one flashes as it rises.
        line.txt.Color = Color.Named("danger");
        Tween.Color(line.txt, Color.White, speed, Ease.OutQuad);
    }

    /// <summary>Writes a name on a line, and lets the line glide.</summary>
    void Show(int place, string name, Vector2 from, Vector2 to)
    {
        var line = arrDestroy[place];
        Tween.Cancel(line.obj);
        Tween.Cancel(line.txt);
        line.txt.Value = name;
        line.txt.Color = Color.White;
        line.rect.Anchored = from;
        Tween.Anchored(line.obj, to, speed, Ease.OutQuad);
        line.group.Alpha = arrAlpha[place];
        Tween.Alpha(line.group, arrAlpha[place + 1], speed, Ease.OutQuad);
    }

    void Clear()
    {
        foreach (var line in arrDestroy)
            line.obj.SetActive(false);
    }
}

/// <summary>One line of <see cref="UIGameDestroyEnemy"/>.</summary>
public sealed class UIGameDestroyEnemyItem : Component
{
    public Node obj;
    public Rect rect;
    public Text txt;
    public Group group;
}
