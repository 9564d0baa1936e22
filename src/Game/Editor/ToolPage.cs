using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A room of the editor, or a part of one that has changes of its own to save.</summary>
public abstract class ToolPage : Component
{
    /// <summary>Whether there are changes that aren't saved.</summary>
    public virtual bool HasChanges => false;

    /// <summary>The name of the file that has changes.</summary>
    public virtual string FileName => "";

    /// <summary>Called once, when the editor opens.</summary>
    public virtual void Init() => SetActive(false);

    /// <summary>Saves the page, and then runs an action. If saving fails, the user is told why instead.</summary>
    public virtual void Save(Action? next = null) => next?.Invoke();

    /// <summary>Saves the page if it has changes, and then runs an action.</summary>
    public void SaveChanges(Action? next)
    {
        if (HasChanges)
            Save(next);
        else
            next?.Invoke();
    }

    /// <summary>Saves under a name. What the editor doesn't know of that file is replaced only after a question.</summary>
    /// <param name="known">The text that the editor last read or saved there; null if it has another file open.</param>
    /// <param name="save">Writes the file. Returns false if that fails.</param>
    protected static void Save(string file, string? known, Func<string, bool> save, Action? next)
    {
        if (!EditorFiles.HasOther(file, known))
            Write();
        else
            Tool.popup.ShowDelete(
                Utility.Fill(Text.Strings(known is null ? "SM_Tool_AskReplace" : "SM_Tool_AskChanged"), file),
                Write,
                "SM_Tool_Replace"
            );

        void Write()
        {
            if (save(file))
                next?.Invoke();
        }
    }

    /// <summary>Reads the page's file anew. What hasn't been saved is lost.</summary>
    public virtual void Reload() { }

    /// <summary>Goes a step back inside the room; false if there is none.</summary>
    public virtual bool Back() => false;

    public virtual void Hide() => SetActive(false);

    protected static ToolManager Tool => ToolManager.ins;
}
