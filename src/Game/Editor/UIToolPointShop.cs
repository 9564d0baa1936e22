using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>All flight paths, ten side by side, seen from above. Over the line enemies arrive, below it they fight.</summary>
public sealed class UIToolPointShop : ToolPage
{
    public PathPicture picture;
    public FieldPlane btnBackPlane;

    /// <summary>The line on which the starts of all paths lie.</summary>
    public Rect horizon;

    /// <summary>The start and the card of the first path, and the templates for the others.</summary>
    public ButtonObject listPointID;
    public ButtonObject listMenu;
    public ButtonObject btnSave;
    public ButtonObject btnPrev;
    public ButtonObject btnNext;
    public ButtonObject btnPage;
    public InputFocus IF_Page;
    public Text txtPageMax;
    public InputFocus IF_ID;
    public ButtonObject btnSearchID;
    public InputFocus IF_DESC;
    public ButtonObject btnSearchDesc;
    public ButtonObject btnViewSelect;
    public InputFocus IF_DEGREE;
    public ButtonObject btnAdd;
    public UIToolViewMovePointList pointList;
    public UIToolViewMovePointPrint uiprint;

    public override bool HasChanges => IsShown && point.Paths.IsChanged;

    public override string FileName => EditedPaths.File;

    public override void Init()
    {
        base.Init();
        btnSave.fncOnClick = _ => Save();
        btnPrev.fncOnClick = _ => SetPage(page - 1);
        btnNext.fncOnClick = _ => SetPage(page + 1);
        btnPage.fncOnClick = _ => ClickPage();
        IF_Page.Submit.Add(_ => ClickPage());
        btnSearchID.fncOnClick = _ => ClickSearchID();
        IF_ID.Submit.Add(_ => ClickSearchID());
        btnSearchDesc.fncOnClick = _ => ClickSearchDesc();
        IF_DESC.Submit.Add(_ => ClickSearchDesc());
        btnViewSelect.fncOnClick = _ =>
        {
            isAlone = !isAlone;
            btnViewSelect.ActiveHit(isAlone);
            Draw();
        };
        btnAdd.fncOnClick = _ => point.AddPoint(Step);
        IF_DEGREE.SetQuietly($"{UsualStep}");
        IF_DEGREE.EditEnd.Add(_ => IF_DEGREE.SetQuietly(Step.ToString(CultureInfo.InvariantCulture)));
        btnBackPlane.Pressed = Press;
        btnBackPlane.Pulled = Pull;
        btnBackPlane.Released = _ => isDrag = false;
        btnBackPlane.Rolled = Roll;
        (firstStart, firstHorizon) = (listPointID.Rect.Anchored, horizon.Anchored);
        home = Canvas.AreaOf(listPointID.Rect).Middle - Canvas.AreaOf(picture.Rect).Middle;
        for (int i = 0; i < Across; i++)
        {
            starts[i] = i == 0 ? listPointID : Node.Copy(listPointID, listPointID.Node.Parent);
            cards[i] = i == 0 ? listMenu : Node.Copy(listMenu, listMenu.Node.Parent);
        }
        for (int i = 0; i < Across; i++)
        {
            int place = i;
            cards[i].Rect.Anchored += new Vector2(i * Gap, 0);
            starts[i].fncOnClick = cards[i].fncOnClick = _ => Focus(place == viewIndex ? -1 : place, 0);
        }
        pointList.Init(Tool.view, LookAtPoint);
        uiprint.Init(Tool.view, () => Step);
        // Curves are only drawn in the field.
        uiprint.if_curve.GetAbove<UIToolInput>()!.SetActive(false);
        point.Selected += ShowChosen;
    }

    public void Show()
    {
        SetActive(true);
        keys = [.. PLAY_DATA.ins.dataMovePoint.dic.Keys];
        SetPage(Math.Max(1, page));
    }

    public override bool Save() => Tool.view.Save();

    public override void Drop()
    {
        point.Paths.Drop();
        if (IsShown)
            Show();
    }

    protected override void OnUpdate()
    {
        if (InputField.Focused.OrNull() is { } field)
            Tool.view.Type(field, this);
        else if (!Tool.popup.IsOpen)
            uiprint.CheckKey();
        // Values are typed into a panel that knows nothing of the picture.
        if (drawn != point.Paths.Version)
            Draw();
    }

    const int Across = 10;

    // The distance from one path to the next, and the canvas units for a metre of the field, until the wheel changes them.
    const float Gap = 148;
    const float UsualScale = 1.1f;

    // From farther away, 1180 metres are seen each way: all that paths take.
    const float LeastScale = 0.28f;
    const float MostScale = 8;
    const float UsualStep = 30;

    readonly ButtonObject[] starts = new ButtonObject[Across];
    readonly ButtonObject[] cards = new ButtonObject[Across];
    int[] keys = [];
    int page = 1;

    // The chosen path of the ten; -1 for none.
    int viewIndex = -1;
    bool isAlone;
    bool isDrag;
    int drawn = -1;

    // The canvas units for a metre of the field, and the distance that the picture has been dragged.
    float scale = UsualScale;
    Vector2 shift;

    // The start of the first path in the picture, and the places of its widgets, before the picture is moved.
    Vector2 home;
    Vector2 firstStart;
    Vector2 firstHorizon;

    // The distance from the dragged point to the pointer.
    Vector2 slip;

    /// <summary>The edited paths, which the field uses, too. Here the chosen path is the only one.</summary>
    static UIToolViewMove point => Tool.view.point;

    int PageMax => Math.Max(1, (keys.Length + Across - 1) / Across);

    int IdAt(int place) => keys.ElementAtOrDefault((page - 1) * Across + place);

    Vector2 StartOf(int place) => (home + new Vector2(place * Gap, 0)) * (scale / UsualScale) + shift;

    Vector2 See(Vector3 place) => new Vector2(place.X, place.Z) * scale;

    void SetPage(int value)
    {
        page = Math.Clamp(value, 1, PageMax);
        IF_Page.SetQuietly($"{page}");
        txtPageMax.Value = $"/ {PageMax}";
        btnPrev.btn.IsInteractable = page > 1;
        btnNext.btn.IsInteractable = page < PageMax;
        for (int i = 0; i < Across; i++)
        {
            int id = IdAt(i);
            starts[i].SetActive(id != 0);
            cards[i].SetActive(id != 0);
            cards[i].txt!.Value = $"{id}";
            cards[i].Node.Find("txtDesc")!.Get<Text>()!.Value = EditedPaths.Desc(id);
        }
        Focus(-1, -1);
    }

    /// <summary>Chooses a path of the ten and a point on it; -1 for none, and the picture goes back to its usual place.</summary>
    void Focus(int place, int index)
    {
        viewIndex = place;
        if (place < 0)
            (scale, shift) = (UsualScale, default);
        point.IsFlight = false;
        (point.Origin, point.Eye) = (default, 1);
        foreach (var act in UIToolViewMove.Acts)
            point[act] = 0;
        point[ACT.BATTLE] = place < 0 ? 0 : IdAt(place);
        for (int i = 0; i < Across; i++)
            cards[i].ActiveHit(i == place);
        btnAdd.btn.IsInteractable = place >= 0;
        // The panels lie on the side where the path is not.
        bool isRight = place >= Across / 2;
        pointList.panel.Arrange(isRight ? "_LEFT" : "", isRight ? new Vector2(-656, 0) : default);
        uiprint.panel.Arrange(isRight ? "_LEFT" : "", isRight ? new Vector2(-1200, 0) : default);
        point.Choose(place < 0 ? ACT.NONE : ACT.BATTLE, index);
    }

    void ShowChosen()
    {
        if (!IsShown)
            return;
        pointList.Show();
        // Here a path belongs to no act.
        pointList.txtTitle.Value = Text.Strings("SM_Tool_Points");
        uiprint.Show();
        if (point.Point is { } it && !picture.Rect.Area.Contains(PlaceOf(it)))
            LookAtPoint(it);
        Draw();
    }

    /// <summary>The place of a point of the chosen path in the picture.</summary>
    Vector2 PlaceOf(POINT it) => StartOf(viewIndex) + See(it.vec);

    void LookAtPoint(POINT it) => shift -= PlaceOf(it);

    void Draw()
    {
        drawn = point.Paths.Version;
        picture.Clear();
        picture.Grid(StartOf(0), scale);
        horizon.Anchored = firstHorizon + new Vector2(0, StartOf(0).Y - home.Y);
        for (int i = 0; i < Across; i++)
        {
            starts[i].Rect.Anchored = firstStart + StartOf(i) - home;
            if (IdAt(i) == 0 || isAlone && viewIndex >= 0 && i != viewIndex)
                continue;
            bool isFocused = i == viewIndex;
            var color = Color.Accent.WithAlpha(isFocused || viewIndex < 0 ? 1 : 0.55f);
            Vector2 start = StartOf(i),
                last = start;
            var points = EditedPaths.Points(IdAt(i));
            for (int k = 0; k < points.Count; k++)
            {
                var it = points[k];
                var at = start + See(it.vec);
                picture.Line(last, at, isFocused ? 3 : 2, color);
                last = at;
                bool isChosen = isFocused && k == point.Chosen;
                picture.Point(
                    new(at, i, k, UIToolViewEnemy.ColorOf(it, isChosen, color), isChosen, UIToolViewEnemy.Turns(it)),
                    isFocused ? k + 1 : 0
                );
            }
        }
        picture.Show();
    }

    void Press(Vector2 place)
    {
        if (picture.Find(place - Canvas.AreaOf(picture.Rect).Middle) is not { } knot)
            return;
        isDrag = true;
        Focus(knot.Act, knot.Index);
        slip = place - Canvas.AreaOf(picture.Rect).Middle - PlaceOf(point.Point!);
    }

    void Pull(Vector2 place, Vector2 way)
    {
        if (!isDrag)
        {
            shift += way;
            Draw();
        }
        else if (point.Point is { } it && !Input.IsHeld(Key.LeftCtrl))
        {
            // The keys are those of the field: Shift moves the point only up and down, Alt only sideways.
            var at = (place - slip - Canvas.AreaOf(picture.Rect).Middle - StartOf(viewIndex)) / scale;
            float x = Input.IsHeld(Key.LeftShift) ? it.vec.X : at.X,
                z = Input.IsHeld(Key.LeftAlt) ? it.vec.Z : at.Y;
            point.Pull(new Vector3(x, it.vec.Y, z));
            uiprint.UpdateValue();
        }
    }

    /// <summary>Brings the picture nearer or moves it away. What lies under the pointer stays there.</summary>
    void Roll(float notches)
    {
        var middle = Canvas.FromScreen(Input.Pointer) - Canvas.AreaOf(picture.Rect).Middle;
        float was = scale;
        scale = Math.Clamp(scale * MathF.Pow(1.1f, notches), LeastScale, MostScale);
        shift = middle + (shift - middle) * (scale / was);
        Draw();
    }

    void ClickPage() => SetPage(int.TryParse(IF_Page.Value, CultureInfo.InvariantCulture, out int number) ? number : 1);

    void ClickSearchID() =>
        Find(
            int.TryParse(IF_ID.Value, CultureInfo.InvariantCulture, out int id) ? Array.IndexOf(keys, id) : -1,
            IF_ID.Value
        );

    /// <summary>Finds the next path after the chosen one that has the typed text in its description.</summary>
    void ClickSearchDesc()
    {
        int from = viewIndex < 0 ? 0 : (page - 1) * Across + viewIndex + 1,
            found = Match(from);
        Find(found >= 0 ? found : Match(0), IF_DESC.Value);

        int Match(int first) =>
            Array.FindIndex(
                keys,
                Math.Min(first, keys.Length),
                it => EditedPaths.Desc(it).Contains(IF_DESC.Value.Trim(), StringComparison.OrdinalIgnoreCase)
            );
    }

    void Find(int at, string wanted)
    {
        if (at < 0)
        {
            Tool.Warn("SM_Tool_NoPath", wanted);
            return;
        }
        SetPage(at / Across + 1);
        Focus(at % Across, 0);
    }

    float Step =>
        float.TryParse(IF_DEGREE.Value, CultureInfo.InvariantCulture, out float far) && far > 0 ? far : UsualStep;
}
