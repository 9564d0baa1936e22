using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The line around an input field: in the accent colour while the player types, in red while the text is wrong.
/// </summary>
[Needs(typeof(InputField))]
public sealed class InputLook : Component
{
    public Image ring;

    /// <summary>Whether the text is wrong. The next change of the text resets this.</summary>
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
        // A screen's file sets the state before the field is there.
        if (field == null)
            return;
        ring.SetActive(isWrong || field.HasFocus);
        ring.Color = isWrong ? Color.Named("danger") : Color.Accent;
    }
}
