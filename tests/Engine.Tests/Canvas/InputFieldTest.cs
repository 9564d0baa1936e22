/*
 * Makes fields with a label of their own size, and queues text and keys for them, which take
 * effect only when a test steps a frame.
 */
namespace Vimra.Engine.Tests;

/// <summary>Fields in which players type.</summary>
public abstract class InputFieldTest : CanvasTest
{
    protected InputField MakeField(float y = 0, float height = 40)
    {
        var field = Widget<Image>(canvas, 0, y, 200, height).Node.Add<InputField>();
        field.Label = Widget<Text>(field, 0, 0, 200, height);
        return field;
    }

    protected static void Type(string text) => Input.Push(new(InputKind.Text, Text: text));

    protected static void Press(Key key) => Input.Push(new(InputKind.KeyDown, Key: key));
}
