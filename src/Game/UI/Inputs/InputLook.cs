using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The line around an input field: in the accent while it is typed into, in red while what it holds is wrong.</summary>
[Needs(typeof(InputField))]
public sealed class InputLook : Component
{
    public Image ring;

    /// <summary>Typing anew takes it back.</summary>
    public bool IsWrong
    {
        get => isWrong;
        set
        {
            isWrong = value;
            Show();
        }
    }

    protected override void OnCreated()
    {
        field = Get<InputField>()!;
        field.FocusGained.Add(Show);
        field.FocusLost.Add(Show);
        field.Change.Add(_ => IsWrong = false);
        Show();
    }

    InputField field;

    [Copied]
    bool isWrong;

    void Show()
    {
        // A file sets the state before the parts stand.
        if (field == null)
            return;
        ring.SetActive(isWrong || field.HasFocus);
        ring.Color = isWrong ? Color.Named("danger") : Color.Accent;
    }
}
