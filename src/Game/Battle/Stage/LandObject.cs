using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A landmark that drifts by: a wreck, a beacon, a ruin. Its box comes to the ship, and then a probe searches the landmark:
/// <see cref="UIResearch"/>.
/// </summary>
public sealed class LandObject : FieldObject
{
    public enum LandState
    {
        /// <summary>The landmark only drifts by.</summary>
        None,

        /// <summary>The box glides towards the ship.</summary>
        BoxShow,

        /// <summary>The ship has the box, and a line leads to the landmark.</summary>
        PlayerLink,
    }

    /// <summary>How fast the box comes near.</summary>
    public float UP_SPEED = 2.5f;
    public Node tranBody;

    /// <summary>The box that comes to the ship.</summary>
    public Node m_BoxObj;

    /// <summary>The line from the landmark to the box, and then to the ship.</summary>
    public Lines m_BoxLine;

    /// <summary>Where the line leads.</summary>
    [NotCopied]
    public Node? m_TargetTran;

    [NotCopied]
    public LandState m_State;

    [NotCopied]
    public LANDMARK_DATA? m_Data;

    /// <summary>Lets the landmark drift by, from where it stands.</summary>
    public void Show(LANDMARK_DATA data)
    {
        Hideinit();
        m_Data = data;
        m_CheckLangth = PLAY_DATA.ins.dataSystem.GetValue("ProbeUIGenerate", 600);
        obj.SetActive(true);
        SetUsualLineColor();
    }

    /// <summary>Hides the landmark. The search for the next one is up to the caller: see <see cref="Hide"/>.</summary>
    public void Hideinit()
    {
        m_Data = null;
        Tween.Cancel(obj);
        obj.SetActive(false);
        PutBoxAway();
    }

    /// <summary>Hides the box and its line. The landmark only drifts by.</summary>
    public void PutBoxAway()
    {
        m_State = LandState.None;
        m_BoxObj.SetActive(false);
        m_BoxLine.SetActive(false);
        m_BoxObj.LocalPosition = Vector3.Zero;
        if (Battle.mgrUI.m_UIResearchRader.OrNull() is { } radar)
            radar.objIcon.obj.SetActive(false);
    }

    /// <summary>Hides the landmark, so that the next one may be looked for.</summary>
    public void Hide()
    {
        Hideinit();
        Battle.mgrLand.m_IsSearch = false;
    }

    /// <summary>
    /// Lets the landmark drift on with the ground. It is hidden far behind the ship, unless the ship has its box.
    /// </summary>
    public void UpdateMove()
    {
        var place = tran.LocalPosition;
        if (m_State != LandState.PlayerLink && place.Z < Gone)
        {
            Hide();
            return;
        }
        place.Z -= Battle.mgrStage.flow_speed * Battle.mgrTime.GetSmoothDeltaTime();
        tran.LocalPosition = place;
    }

    /// <summary>Brings the box once the landmark is near enough, and moves the box and its line.</summary>
    public void CheckDistance()
    {
        if (m_Data is null || Battle.player.OrNull() is not { } ship)
            return;
        if (
            m_State == LandState.None
            && !Battle.mgrWave.IsDecided
            && MathF.Abs(tran.Position.Z - ship.tran.Position.Z) < m_CheckLangth
        )
            BringBox();
        else if (m_State == LandState.BoxShow)
            FollowBox(ship);
        if (m_BoxLine.IsShown && m_TargetTran.OrNull() is { } target)
        {
            m_BoxLine.Points[0] = Vector3.Zero;
            m_BoxLine.Points[1] = m_BoxLine.Node.ToLocal(target.Position);
        }
    }

    public void UpdateLandObject()
    {
        UpdateMove();
        CheckDistance();
    }

    /// <summary>Makes the line light blue.</summary>
    public void SetUsualLineColor() =>
        SetLineColor(color_r: 83 / 255f, color_g: 158 / 255f, color_b: 216 / 255f, color_a: 1);

    public void SetLineColor(float color_r, float color_g, float color_b, float color_a)
    {
        line = new Vector3(color_r, color_g, color_b);
        UpdateLineAlpha(color_a);
    }

    /// <summary>Lets the line fade away after a failed probe, and then hides the landmark.</summary>
    public void Fail() =>
        Tween
            .Value(obj, 1, 0, FadeSeconds, this, static (it, light) => it.UpdateLineAlpha(light), Ease.OutQuart)
            .Then(this, static it => it.Hide());

    public void UpdateLineAlpha(float value) => m_BoxLine.Light = line * value;

    /// <summary>The distance from the ship at which the box comes.</summary>
    internal float m_CheckLangth { get; private set; }

    /// <summary>Seconds in which the line fades after a failed probe.</summary>
    const float FadeSeconds = 1.8f;

    /// <summary>The distance between box and ship at which the probe starts.</summary>
    const float Grasp = 50;

    /// <summary>The z behind which the landmark is hidden.</summary>
    const float Gone = -2000;

    /// <summary>The colour of the line at full light.</summary>
    Vector3 line;

    /// <summary>Where the box glides to, seen from the landmark.</summary>
    Vector3 m_DegreeZ;

    static PlayManager Battle => PlayManager.ins;

    /// <summary>Shows the box, in a place across the field that ships can reach.</summary>
    void BringBox()
    {
        var box = m_BoxObj;
        float side = Battle.mgrCon.MOVE_MAX;
        box.SetActive(true);
        box.Position = box.Position with { X = Math.Clamp(box.Position.X, -side, side) };
        // The box glides only a third of the way; the flight itself leads the ship to it.
        m_DegreeZ = box.Parent!.ToLocal(box.Position - Vector3.UnitZ * m_CheckLangth / 3);
        m_State = LandState.BoxShow;
        Battle.mgrUI.m_UIResearchRader.HideResearchRader();
        m_TargetTran = box;
        m_BoxLine.SetActive(true);
        while (m_BoxLine.Points.Count < 2)
            m_BoxLine.Points.Add(default);
        ShowIcon();
    }

    /// <summary>Lets the box glide to the height of the ship. Once the ship has it, the probe starts.</summary>
    void FollowBox(Player ship)
    {
        var box = m_BoxObj;
        float share = Math.Clamp(Battle.mgrTime.GetDeltaTime() * UP_SPEED, 0, 1);
        var place = box.LocalPosition;
        place.X = float.Lerp(place.X, m_DegreeZ.X, share);
        place.Z = float.Lerp(place.Z, m_DegreeZ.Z, share);
        box.LocalPosition = place;
        box.Position = box.Position with { Y = float.Lerp(box.Position.Y, ship.tran.Position.Y + 2, share) };
        ShowIcon();
        // No probe starts while a boss is presented, or after the battle.
        if (
            Battle is not { is_play: true, is_Boss_CutScene: false }
            || Vector3.Distance(box.Position, ship.tran.Position) > Grasp
        )
            return;
        box.SetActive(false);
        Battle.mgrUI.m_UIResearchRader.objIcon.obj.SetActive(false);
        m_State = LandState.PlayerLink;
        m_TargetTran = ship.tran;
        Battle.mgrUI.m_UIResearch.SetResearch(this);
        Battle.mgrEffect.ShowEffectBundle(EffectManager.PickedUp, ship.GetColTarget(), null, ship.tranBody);
    }

    /// <summary>Marks the box while it is in the picture.</summary>
    void ShowIcon()
    {
        var icon = Battle.mgrUI.m_UIResearchRader.objIcon;
        var place = m_BoxObj.Position;
        var seen = Battle.mgrCam.camStage.ToViewport(place);
        icon.obj.SetActive(seen is { X: > 0 and < 1, Y: > 0 and < 1, Z: >= 0 });
        Battle.mgrCon.ConvertVecScreen(ref place);
        icon.tran.LocalPosition = place;
    }
}
