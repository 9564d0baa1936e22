using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A text field that tells its screen when typing begins and ends.</summary>
public sealed class InputFocus : InputField
{
    public Action<InputFocus>? fncFocus;
    public Action<InputFocus>? fncOut;

    /// <summary>Shows whether the text is wrong, until it changes.</summary>
    public void MarkWrong(bool isWrong) => Get<InputLook>()?.IsWrong = isWrong;

    protected override void OnCreated()
    {
        base.OnCreated();
        FocusGained.Add(() => fncFocus?.Invoke(this));
        FocusLost.Add(() => fncOut?.Invoke(this));
    }
}
