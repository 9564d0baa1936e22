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
            judged = input == null ? null : input.Value;
            Show();
        }
    }

    protected override void OnCreated()
    {
        input = Get<InputField>()!;
        input.FocusGained.Add(Show);
        input.FocusLost.Add(Show);
        input.Change.Add(text =>
        {
            // Others may hear of the change first, and have judged the new text already.
            if (text != judged)
                IsWrong = false;
        });
        Show();
    }

    InputField input;

    [Copied]
    bool isWrong;

    // The text to which isWrong applies.
    string? judged;

    void Show()
    {
        // A screen's file sets the state before the field is there.
        if (input == null)
            return;
        ring.SetActive(isWrong || input.HasFocus);
        ring.Color = isWrong ? Color.Named("danger") : Color.Accent;
    }
}
