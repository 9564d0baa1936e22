using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A row of cards at the foot of a screen. Its handle opens a grid with all of them when it is pulled or pressed.
/// </summary>
public abstract class UILobbyCardListBase : Component
{
    public Node obj;
    public UIReuseGrid grid;

    /// <summary>The row, which fades out when the grid opens.</summary>
    public Group groupList;
    public PullHandle? btnSlideOrTab;

    /// <summary>Opens the grid as if the handle had been pulled.</summary>
    public void ClickShipGridList()
    {
        if (isSliding)
            return;
        isSliding = true;
        InputLock.Hold(this);
        Tween.Cancel(groupList.Node);
        Tween.Value(groupList.Node, 0, 1, SlideSeconds, UpdateListAlpha, Ease.OutQuad, done: EndSlide);
    }

    /// <summary>Opens the grid.</summary>
    protected abstract void ShowGridList();

    /// <summary>Sets the height of the row. The handle stays at its upper edge.</summary>
    protected void SetHeight(float height)
    {
        handlePlace.Y += height - groupList.Rect.Height;
        btnSlideOrTab.OrNull()?.Rect.Anchored = handlePlace;
        groupList.Rect.Height = height;
    }

    protected override void OnCreated()
    {
        if (btnSlideOrTab == null)
            return;
        btnSlideOrTab.Pulling = it =>
            btnSlideOrTab.Rect.Anchored = handlePlace + new Vector2(0, btnSlideOrTab.GAP * it);
        btnSlideOrTab.Pulled = ClickShipGridList;
        handlePlace = btnSlideOrTab.Rect.Anchored;
    }

    // If the list is hidden during the slide, the grid must not open over the next screen.
    protected override void OnDisabled()
    {
        Tween.Cancel(groupList.Node);
        ResetSlideInfo();
    }

    const float SlideSeconds = 0.2f;
    const float SlideBy = 30;

    /// <summary>The place of the handle while nobody pulls it.</summary>
    Vector2 handlePlace;
    bool isSliding;

    /// <summary>Fades the row and moves it down.</summary>
    /// <param name="share">From 0, where it is whole and in its place, to 1.</param>
    void UpdateListAlpha(float share)
    {
        groupList.Alpha = 1 - share;
        groupList.Rect.Anchored = groupList.Rect.Anchored with { Y = -SlideBy * share };
    }

    void EndSlide()
    {
        ResetSlideInfo();
        ShowGridList();
    }

    void ResetSlideInfo()
    {
        isSliding = false;
        InputLock.Release(this);
        UpdateListAlpha(share: 0);
        btnSlideOrTab.OrNull()?.Rect.Anchored = handlePlace;
    }
}
