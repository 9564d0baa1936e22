using System.Globalization;
using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

/// <summary>
/// All flight paths, ten side by side in the field. The chosen one is edited with the field's own tools, and seen through its cameras.
/// </summary>
public sealed class UIToolPointShop : ToolPage
{
    /// <summary>The card of the first path, and the template for the others.</summary>
    public ButtonObject listMenu;
    public ButtonObject btnBack;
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

    /// <summary>The distance from the last point to a new one.</summary>
    public float Step =>
        int.TryParse(IF_DEGREE.Value, CultureInfo.InvariantCulture, out int far) && far > 0 ? far : UsualStep;

    /// <summary>The middle of the ten places at which paths begin.</summary>
    public static Vector3 Middle => (OriginOf(0) + OriginOf(Across - 1)) / 2;

    public override void Init()
    {
        base.Init();
        btnBack.fncOnClick = _ => Back();
        btnSave.fncOnClick = _ => Tool.view.Save();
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
            Tool.view.Redraw();
        };
        btnAdd.fncOnClick = _ => point.AddPoint(Step);
        IF_DEGREE.SetQuietly($"{UsualStep}");
        IF_DEGREE.EditEnd.Add(_ => IF_DEGREE.SetQuietly(Step.ToString(CultureInfo.InvariantCulture)));
        for (int i = 0; i < Across; i++)
            cards[i] = i == 0 ? listMenu : Node.Copy(listMenu, listMenu.Node.Parent);
        for (int i = 0; i < Across; i++)
        {
            int place = i;
            cards[i].Rect.Anchored += new Vector2(i * CardGap, 0);
            cards[i].fncOnClick = _ => ClickList(place);
        }
    }

    public void Show()
    {
        SetActive(true);
        keys = [.. PLAY_DATA.ins.dataMovePoint.dic.Keys];
        Tool.view.ShowLibrary();
        SetPage(1);
    }

    public override bool Back()
    {
        if (!IsShown)
            return false;
        Tool.ClickBtn(ToolManager.Waves);
        return true;
    }

    /// <summary>The paths of the page that are seen: their places among the ten, their numbers, and where they begin.</summary>
    public IEnumerable<(int Place, int Path, Vector3 Origin)> Paths()
    {
        for (int i = 0; i < Across; i++)
            if (IdAt(i) != 0 && (!isAlone || viewIndex < 0 || i == viewIndex))
                yield return (i, IdAt(i), OriginOf(i));
    }

    /// <summary>Whether one of the ten paths is chosen.</summary>
    public bool HasChosen => viewIndex >= 0;

    /// <summary>Chooses a path of the ten and a point on it; -1 for none.</summary>
    public void Focus(int place, int index)
    {
        viewIndex = place;
        foreach (var act in UIToolViewMove.Acts)
            point[act] = 0;
        point[ACT.BATTLE] = place < 0 ? 0 : IdAt(place);
        point.Origin = OriginOf(Math.Max(0, place));
        for (int i = 0; i < Across; i++)
            cards[i].ActiveHit(i == place);
        btnAdd.SetActive(place >= 0);
        point.Choose(place < 0 ? ACT.NONE : ACT.BATTLE, index);
    }

    const int Across = 10;

    // The distance from one path to the next in the field.
    const float Gap = 144;

    // The distance from the squad to where paths begin.
    const float Depth = 300;

    // The distance from one card to the next, in canvas units.
    const float CardGap = 148;
    const float UsualStep = 30;

    readonly ButtonObject[] cards = new ButtonObject[Across];
    int[] keys = [];
    int page = 1;

    // The chosen path of the ten; -1 for none.
    int viewIndex = -1;
    bool isAlone;

    /// <summary>The edited paths of the field. Here the chosen path is the only one.</summary>
    static UIToolViewMove point => Tool.view.point;

    static Vector3 OriginOf(int place) => new(place * Gap, 0, Depth);

    int PageMax => Math.Max(1, (keys.Length + Across - 1) / Across);

    int IdAt(int place) => keys.ElementAtOrDefault((page - 1) * Across + place);

    /// <summary>Opens a page of ten paths, seen from the top.</summary>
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
            cards[i].SetActive(id != 0);
            cards[i].txt!.Value = $"{id}";
            cards[i].Node.Find("txtDesc")!.Get<Text>()!.Value = EditedPaths.Desc(id);
        }
        Focus(place: -1, index: -1);
        Tool.view.ClickCam(FieldCamera.Top);
        Tool.view.ClickCamReset();
    }

    /// <summary>Chooses a path with its first point, and brings that into sight. A second press shows the whole path.</summary>
    void ClickList(int place)
    {
        bool isAgain = place == viewIndex;
        Focus(place, 0);
        if (isAgain)
            Tool.view.ClickCamReset();
        else if (point.Point is { } first)
            Tool.view.LookAtPoint(first);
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
        ClickList(at % Across);
    }
}
