using Vimra.Engine;
using static Vimra.Game.BeforWindow;

namespace Vimra.Game.Tests;

/// <summary>A screen of the lobby that does as the test tells it.</summary>
public sealed class NotedScreen : UILobbyPopupBase
{
    /// <summary>The value with which the way back has opened the screen again; null before that.</summary>
    public object? RestoredWith { get; private set; }

    /// <summary>Whether a page of the screen is open, which the way back closes first.</summary>
    public bool HasInner;

    /// <summary>Whether the screen can neither open, close nor tell how it stands.</summary>
    public bool Fails;

    /// <summary>The screen that comes back when this one closes.</summary>
    public NotedScreen? Owner;

    /// <summary>Whether the screen asks something before it is left. The answer is then given by <see cref="Answer"/>.</summary>
    public bool Asks;
    public Action? Answer;

    public override bool AskFirst(Action leave)
    {
        Answer = leave;
        return Asks;
    }

    public override MenuSign Sign => Fails ? throw new InvalidOperationException("It does not know.") : base.Sign;

    public override void Restore(BeforWindow from)
    {
        RestoredWith = from.args[0];
        Show();
    }

    /// <summary>The value that the way back remembers for the screen.</summary>
    public const int LeftWith = 7;

    public override void BackAddBeforeWindow() =>
        PLAY_DATA.ins.AddBeforeWindowMove(new BeforWindow(CURRENT_POPUP, LeftWith));

    public override bool HasStepInside => HasInner;

    public override bool Back(bool isHome)
    {
        if (Fails)
            throw new InvalidOperationException("It can't close.");
        if (!HasInner || isHome)
            return base.Back(isHome);
        HasInner = false;
        return false;
    }

    protected override void HideNext() => Owner?.Show();

    protected override void CreateList()
    {
        if (Fails)
            throw new InvalidOperationException("It has no list.");
    }
}

/// <summary>Something that the menu brings up by itself, as often as there is news.</summary>
public sealed class NotedNews : Component, ILobbyNews
{
    public int Order { get; set; }
    public bool IsEvent { get; set; }

    /// <summary>How often the news will still come.</summary>
    public int Left;

    /// <summary>Whether the news comes even before a guide.</summary>
    public bool IsFirst;

    /// <summary>Closes the news, as the player does; null if the last call has shown none.</summary>
    public Action? Close;

    public bool ShowNext(Action closed)
    {
        Close = Left > 0 ? closed : null;
        return Left-- > 0;
    }

    public bool ShowFirst(Action closed) => IsFirst && ShowNext(closed);
}

/// <summary>A guide that is due and begins when it is asked to.</summary>
public sealed class NotedTutorial : Component, ILobbyTutorials
{
    public bool IsTutorial => true;
    public bool IsUnderWay { get; private set; }

    public void StartTutorial(WindowsName window) => IsUnderWay = true;
}
