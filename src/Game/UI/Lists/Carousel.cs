using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A card on a page of its own.</summary>
public interface ICarouselCard
{
    /// <param name="away">The distance from the middle in pages, 1 at most.</param>
    void SetAway(float away);
}

/// <summary>A card whose unlocking is shown to the player once.</summary>
public interface IUnlockedCard : ICarouselCard
{
    /// <summary>The share of the unlocking's animation after which the card looks open.</summary>
    const float OpensAt = 0.8f;

    /// <summary>Whether the card has been unlocked and the player hasn't seen that yet.</summary>
    bool IsNew { get; }

    /// <summary>Plays the unlocking.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    float StartUnLockAnimation();

    /// <summary>Turns to each new card and plays its unlocking. Presses are ignored meanwhile.</summary>
    /// <param name="screen">The component that shows the cards.</param>
    static IEnumerator<Wait> ShowUnLockEffect(IReadOnlyList<IUnlockedCard> cards, ScrollEpic scroll, Component screen)
    {
        const float TurnSeconds = 0.3f;
        try
        {
            for (int i = 0; i < cards.Count; i++)
            {
                if (!cards[i].IsNew)
                    continue;
                InputLock.Hold(screen);
                scroll.SetPosition(i, TurnSeconds);
                yield return Wait.Seconds(TurnSeconds);
                yield return Wait.Seconds(cards[i].StartUnLockAnimation());
            }
        }
        finally
        {
            InputLock.Release(screen);
        }
    }
}

/// <summary>
/// Cards that are turned page by page. All are copies of the first one; a row of points tells which of them is in the middle.
/// </summary>
/// <param name="gap">The gap between two cards.</param>
/// <param name="firstPoint">The point that the others are copied from; null for none.</param>
public sealed class Carousel<T>(ScrollEpic scroll, T first, float gap = 0, Image? firstPoint = null)
    where T : Component, ICarouselCard
{
    /// <summary>The cards in use.</summary>
    public IReadOnlyList<T> Items => items[..count];

    public T Current => items[scroll.nowPageNum];

    /// <summary>Sets the number of cards, and turns to the first one.</summary>
    public void SetCount(int value)
    {
        if (items.Count == 0)
            scroll.Change.Add(_ => Place());
        count = value;
        while (items.Count < count)
            AddCard(items.Count);
        for (int i = 0; i < items.Count; i++)
            items[i].SetActive(i < count);
        for (int i = 0; i < points.Count; i++)
            points[i].SetActive(i < count && count > 1);
        scroll.Init(Pitch, count);
        Place();
    }

    /// <summary>Lets the cards slide in from the right.</summary>
    public void ComeIn()
    {
        Settle();
        var home = scroll.Rect.Anchored;
        place = home;
        scroll.Rect.Anchored = home + new Vector2(SlideDistance, 0);
        slide = Tween.Anchored(scroll.Node, home, SlideSeconds, Ease.OutCubic);
    }

    /// <summary>Ends the slide at once, before a card is taken out of the row.</summary>
    public void Settle()
    {
        slide.Cancel();
        scroll.Rect.Anchored = place ?? scroll.Rect.Anchored;
    }

    const float SlideDistance = 150;
    const float SlideSeconds = 0.7f;

    readonly List<T> items = [];
    readonly List<Image> points = [];
    int count;

    // Where the view rests.
    Vector2? place;
    Tween slide;

    float Pitch => first.Rect.Width + gap;

    void AddCard(int index)
    {
        var card = index == 0 ? first : Node.Copy(first, first.Node.Parent);
        card.Rect.Anchored = first.Rect.Anchored + new Vector2(Pitch * index, 0);
        items.Add(card);
        if (firstPoint != null)
            points.Add(index == 0 ? firstPoint : Node.Copy(firstPoint, firstPoint.Node.Parent));
    }

    void Place()
    {
        for (int i = 0; i < count; i++)
        {
            float away = MathF.Min(1, MathF.Abs(scroll.Offset.X / Pitch - i));
            items[i].SetAway(away);
            if (points.Count > 0)
                points[i].Color = away < 0.5f ? Color.Named("paper") : Color.White.WithAlpha(0.3f);
        }
    }
}
