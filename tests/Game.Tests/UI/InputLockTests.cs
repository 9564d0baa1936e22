/*
 * Holds and releases the input lock in several ways and asks after each whether presses get
 * through. CheckOpen and CheckLocked tap a button that lies beneath the lock and press the back
 * key, so both kinds of input are tested together. The lock counts its holders, and hiding or
 * destroying one lets go like Release.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The lock that keeps presses and the back key off the screen while somebody holds it.</summary>
public sealed class InputLockTests : ScreenTest
{
    public sealed class Holder : Component;

    readonly Button button;
    int clicks;

    public InputLockTests()
    {
        button = new Node("button", Canvas).Add<Button>();
        button.Node.Rect.Size = new Vector2(100, 100);
        button.Node.Add<PressArea>();
        button.Click.Add(() => clicks++);
        // Made after the button and as large as the screen, so it lies over the button and can
        // catch its taps.
        new Node("lock", Canvas).Add<InputLock>().Node.Rect.Fill();
    }

    static Holder Hold()
    {
        var holder = new Node("holder").Add<Holder>();
        InputLock.Hold(holder);
        return holder;
    }

    /// <summary>
    /// The back key returns true when something has taken it. Nothing else here does, so true means
    /// the lock and false, in CheckOpen, means that it is open.
    /// </summary>
    void CheckLocked()
    {
        clicks = 0;
        Tap(button);
        Assert.Equal(0, clicks);
        Assert.True(BackKey.Press());
    }

    void CheckOpen()
    {
        clicks = 0;
        Tap(button);
        Assert.Equal(1, clicks);
        Assert.False(BackKey.Press());
    }

    [Fact]
    public void The_lock_holds_until_its_last_holder_lets_go()
    {
        CheckOpen();
        Holder first = Hold(),
            last = Hold();
        CheckLocked();
        InputLock.Release(first);
        CheckLocked();
        InputLock.Release(last);
        CheckOpen();
    }

    [Fact]
    public void A_holder_that_is_hidden_lets_go_for_good()
    {
        var holder = Hold();
        holder.SetActive(false);
        CheckOpen();
        // Showing the holder again must not bring its hold back; it would have to call Hold once
        // more.
        holder.SetActive(true);
        CheckOpen();
    }

    [Fact]
    public void A_holder_that_is_destroyed_lets_go()
    {
        World.Destroy(Hold().Node);
        CheckOpen();
    }
}
