using System.Globalization;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>All flight paths, ten side by side, as seen from above: over the line is how they come, below it how they fight.</summary>
public sealed class UIToolPointShop : ToolPage
{
    public PathPicture picture;
    public FieldPlane btnBackPlane;

    /// <summary>The first path's place and card; code copies them.</summary>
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

    public override bool HasChanges => IsShown && Paths.IsChanged;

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
        btnAdd.fncOnClick = _ => ClickAdd();
        IF_DEGREE.SetQuietly("30");
        btnBackPlane.Pressed = Press;
        btnBackPlane.Pulled = Pull;
        btnBackPlane.Released = _ => isDrag = false;
        for (int i = 0; i < Across; i++)
        {
            int place = i;
            starts[i] = i == 0 ? listPointID : Node.Copy(listPointID, listPointID.Node.Parent);
            cards[i] = i == 0 ? listMenu : Node.Copy(listMenu, listMenu.Node.Parent);
        }
        for (int i = 0; i < Across; i++)
        {
            int place = i;
            starts[i].Rect.Anchored += new Vector2(i * Gap, 0);
            cards[i].Rect.Anchored += new Vector2(i * Gap, 0);
            starts[i].fncOnClick = cards[i].fncOnClick = _ => Focus(place, -1);
        }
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
        Paths.Drop();
        if (IsShown)
            Show();
    }

    protected override void OnUpdate()
    {
        if (InputField.Focused == null && Input.WasReleased(Key.Delete) && viewIndex >= 0 && index >= 0)
        {
            Paths.Remove(IdAt(viewIndex), index);
            Focus(viewIndex, Math.Min(index, EditedPaths.Points(IdAt(viewIndex)).Count - 1));
        }
        if (InputField.Focused == null && Input.WasReleased(Key.Insert))
            AddBeside();
    }

    const int Across = 10;

    // From one path to the next, and canvas units for one of the field.
    const float Gap = 148;
    const float Scale = 1.1f;

    readonly ButtonObject[] starts = new ButtonObject[Across];
    readonly ButtonObject[] cards = new ButtonObject[Across];
    int[] keys = [];
    int page = 1;

    // The chosen path of the ten, and its chosen point; -1 for none.
    int viewIndex = -1;
    int index = -1;
    bool isAlone;
    bool isDrag;

    // So far beside the point it has been taken hold of.
    Vector2 slip;

    static EditedPaths Paths => Tool.view.point.Paths;

    int PageMax => Math.Max(1, (keys.Length + Across - 1) / Across);

    int IdAt(int place) => keys.ElementAtOrDefault((page - 1) * Across + place);

    Vector2 StartOf(int place) => Canvas.AreaOf(starts[place].Rect).Middle - Canvas.AreaOf(picture.Rect).Middle;

    static Vector2 See(Vector3 place) => new Vector2(place.X, place.Z) * Scale;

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

    void Focus(int place, int point)
    {
        (viewIndex, index) = (place, point);
        for (int i = 0; i < Across; i++)
            cards[i].ActiveHit(i == place);
        btnAdd.btn.IsInteractable = place >= 0;
        Draw();
    }

    void Draw()
    {
        picture.Clear();
        for (int i = 0; i < Across; i++)
        {
            if (IdAt(i) == 0 || isAlone && viewIndex >= 0 && i != viewIndex)
                continue;
            bool isFocused = i == viewIndex;
            var color = Color.Accent.WithAlpha(isFocused || viewIndex < 0 ? 1 : 0.55f);
            Vector2 start = StartOf(i),
                last = start;
            var points = EditedPaths.Points(IdAt(i));
            for (int k = 0; k < points.Count; k++)
            {
                var at = start + See(points[k].vec);
                picture.Line(last, at, isFocused ? 3 : 2, color);
                last = at;
                bool isChosen = isFocused && k == index;
                picture.Point(new(at, i, k, isChosen ? Color.White : color, isChosen), isFocused ? k + 1 : 0);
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
        var point = EditedPaths.Points(IdAt(viewIndex))[index];
        slip = place - Canvas.AreaOf(picture.Rect).Middle - StartOf(viewIndex) - See(point.vec);
    }

    void Pull(Vector2 place, Vector2 way)
    {
        if (!isDrag || EditedPaths.Points(IdAt(viewIndex)).ElementAtOrDefault(index) is not { } point)
            return;
        var at = (place - slip - Canvas.AreaOf(picture.Rect).Middle - StartOf(viewIndex)) / Scale;
        point.vec = Tool.view.point.Round(new Vector3(at.X, point.vec.Y, at.Y));
        Paths.Touch();
        Draw();
    }

    void ClickPage() => SetPage(int.TryParse(IF_Page.Value, CultureInfo.InvariantCulture, out int number) ? number : 1);

    void ClickSearchID() =>
        Find(
            int.TryParse(IF_ID.Value, CultureInfo.InvariantCulture, out int id) ? Array.IndexOf(keys, id) : -1,
            IF_ID.Value
        );

    /// <summary>The next path in whose words that stands, after the chosen one.</summary>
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
        Focus(at % Across, -1);
    }

    void ClickAdd()
    {
        if (viewIndex < 0)
            return;
        var points = EditedPaths.Points(IdAt(viewIndex));
        var last = points.Count > 0 ? points[^1].vec : default;
        var way = points.Count > 1 ? last - points[^2].vec : last;
        way = way.LengthSquared() > 0 ? Vector3.Normalize(way) : -Vector3.UnitZ;
        Insert(points.Count, last + way * Step);
    }

    /// <summary>One more half way to the next point; behind the last one as the button does.</summary>
    void AddBeside()
    {
        var points = viewIndex < 0 ? [] : EditedPaths.Points(IdAt(viewIndex));
        if (index < 0)
            return;
        if (index == points.Count - 1)
            ClickAdd();
        else
            Insert(index + 1, (points[index].vec + points[index + 1].vec) / 2);
    }

    float Step => float.TryParse(IF_DEGREE.Value, CultureInfo.InvariantCulture, out float far) && far > 0 ? far : 30;

    void Insert(int at, Vector3 place)
    {
        Paths.Insert(IdAt(viewIndex), at, Tool.view.point.Round(place));
        Focus(viewIndex, at);
    }
}
