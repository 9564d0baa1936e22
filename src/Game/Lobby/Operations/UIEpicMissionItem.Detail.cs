using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The open poster, which fills the screen with the story and the difficulties.
public sealed partial class UIEpicMissionItem
{
    // The story and the difficulties. The layers appear one after the other.
    public Node layoutDetail;
    public Group[] layers = [];
    public Text txtMissionTitle;
    public Text txtMissionDescription;
    public ScrollEpicDetailEx scrollDetailEx;
    public UIEpicMissionStageInfo[] stage = [];

    /// <summary>Lets the poster grow over the screen.</summary>
    /// <param name="isAnimation">False if the poster is open at once, for players who come back to it.</param>
    /// <returns>The length of the animation in seconds.</returns>
    public float AnimDetailView(bool isAnimation)
    {
        float seconds = isAnimation ? animationTime : 0;
        layoutTotal.Node.LocalScale = Vector3.One;
        layoutTotal.Node.SetParent(detailParent);
        page = (layoutTotal.OffsetMin, layoutTotal.OffsetMax);
        layoutDetail.SetActive(true);
        Stretch(layoutTotal, default, default, seconds);
        Stretch(mask, new(0, DetailFoot), new(0, DetailTop), seconds);
        Tween.Alpha(layoutScroll, 0, seconds, Ease.OutCubic, done: () => layoutScroll.SetActive(false));
        for (int i = 0; i < layers.Length; i++)
        {
            float delay = isAnimation ? FirstLayerDelay + i * LayerStep : 0;
            Tween.Alpha(layers[i], 1, seconds, Ease.InCirc, delay);
            Tween.Anchored(layers[i].Node, homes[i], seconds, Ease.OutCubic, delay);
        }
        // The story doesn't move by itself for players who come back to it.
        if (isAnimation)
            scrollDetailEx.Play(seconds);
        return seconds;
    }

    /// <summary>Lets the open battle shrink to a poster. Call <see cref="Close"/> afterwards.</summary>
    /// <returns>The length of the animation in seconds.</returns>
    public float AnimBack()
    {
        scrollDetailEx.Stop();
        for (int i = 0; i < layers.Length; i++)
        {
            float delay = (layers.Length - 1 - i) * LayerStep;
            Tween.Alpha(layers[i], 0, animationTime / 2, Ease.OutCirc, delay);
            Tween.Anchored(layers[i].Node, homes[i] - Below, animationTime, Ease.InCirc, delay);
        }
        layoutScroll.SetActive(true);
        Tween.Alpha(layoutScroll, 1, animationTime, Ease.OutCubic, animationTime);
        Stretch(layoutTotal, page.Low, page.High, animationTime, animationTime);
        Stretch(mask, default, default, animationTime, animationTime);
        return animationTime * 2;
    }

    /// <summary>Turns the open battle into a poster at once.</summary>
    public void Close()
    {
        Tween.Cancel(layoutTotal.Node);
        Tween.Cancel(mask.Node);
        Tween.Cancel(layoutScroll.Node);
        scrollDetailEx.Stop();
        scrollDetailEx.Offset = default;
        layoutTotal.Node.SetParent(Node, keepPlace: false);
        layoutTotal.Fill();
        mask.Fill();
        layoutScroll.SetActive(true);
        layoutScroll.Alpha = 1;
        layoutDetail.SetActive(false);
        for (int i = 0; i < layers.Length; i++)
        {
            Tween.Cancel(layers[i].Node);
            layers[i].Alpha = 0;
            layers[i].Rect.Anchored = homes[i] - Below;
        }
    }

    protected override void OnCreated() => homes ??= Array.ConvertAll(layers, static it => it.Rect.Anchored);

    // The seconds in which the poster grows or shrinks.
    const float animationTime = 0.5f;

    // The seconds until the first layer begins to appear, and from one layer to the next.
    const float FirstLayerDelay = 0.2f;
    const float LayerStep = 0.05f;

    // The offsets of the picture's edges while the poster is open. It is moved up to leave room for the story.
    const float DetailTop = 245;
    const float DetailFoot = 436;

    // The distance from which the layers rise.
    static readonly Vector2 Below = new(0, 1000);

    // The parent of the open poster.
    Node detailParent;

    // The positions of the layers on the open poster. A copy can't measure them, because its template may be closed.
    [Copied]
    Vector2[] homes;

    /// <summary>The offsets of the poster's edges on its page, to return there.</summary>
    (Vector2 Low, Vector2 High) page;

    /// <summary>Shows the story and its difficulties. The next one to clear is highlighted.</summary>
    void ShowStory(List<EPIC_STAGE_DATA> stages)
    {
        txtMissionTitle.Value = txtTitle.Value;
        txtMissionDescription.Value = Utility.GetString(Data.StringID, PLAY_DATA.ins.strEpicStageGroup, isCode: true);
        txtMissionDescription.Rect.Height = txtMissionDescription.PreferredHeight;
        stage.ShowEach(stages, static (place, row) => place.SetData(row));
        var next = Array.Find(stage, static it => it.Node.IsActive && it.IsOpen && !it.IsClear);
        if (next != null)
            next.Highlight();
    }

    /// <summary>Moves the edges of something that is stretched over its parent.</summary>
    static void Stretch(Rect what, Vector2 low, Vector2 high, float seconds, float delay = 0)
    {
        var fromLow = what.OffsetMin;
        var fromHigh = what.OffsetMax;
        Tween.Value(
            what.Node,
            0,
            1,
            seconds,
            share =>
                (what.OffsetMin, what.OffsetMax) = (
                    Vector2.Lerp(fromLow, low, share),
                    Vector2.Lerp(fromHigh, high, share)
                ),
            Ease.OutCubic,
            delay
        );
    }
}
