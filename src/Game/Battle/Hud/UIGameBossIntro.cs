using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The names of a boss and its pilot while it arrives.</summary>
public sealed class UIGameBossIntro : Component
{
    public Node obj;
    public Rect rect;
    public Animator ani;
    public ButtonObject btnSkip;

    /// <summary>The ship whose names are shown; 0 for the name of the enemy itself.</summary>
    public int ship_id;
    public SpriteImageLoader imgLoader;
    public Text txtPilot;
    public Text txtShip;

    /// <summary>The banner with the names.</summary>
    public Node objAct;

    public UIGameBossIntro() => closing = DoHide();

    public void Init()
    {
        isHidden = true;
        foreach (var it in (ReadOnlySpan<Node>)[obj, objAct, btnSkip.Node])
            it.SetActive(false);
    }

    /// <summary>Opens the banner, while time almost stands still.</summary>
    /// <param name="vAni">The clip of the show. The banner has one of the same name, or opens as always.</param>
    public void Show(string vAni)
    {
        isHidden = false;
        StopRoutines();
        var ship = PLAY_DATA.ins.dataShip.dic.GetValueOrDefault(ship_id);
        var words = PLAY_DATA.ins.strShip.dic.GetValueOrDefault(ship?.StringId ?? 0);
        imgLoader.SetActive(ship is not null);
        txtPilot.Value = words?.Code ?? "";
        txtShip.Value = words?.name ?? NameOfEnemy;
        clip = ani.Has(vAni) ? vAni : Opens;
        obj.SetActive(true);
        objAct.SetActive(true);
        if (ship is not null)
            imgLoader.ShowPilot(ship);
        // The banner opens as fast as ever.
        ani.Speed = 1 / SlowMotion;
        ani.Play(clip);
        Time.Scale = SlowMotion;
    }

    /// <summary>Closes the banner.</summary>
    public void Hide()
    {
        if (isHidden)
            return;
        isHidden = true;
        StartRoutine(closing);
    }

    /// <summary>How fast time passes while the banner opens. <see cref="GameEndAni"/> ends that.</summary>
    const float SlowMotion = 0.2f;

    const string Opens = "Popup_StageTarget_Open";
    const string Closes = "Popup_StageTarget_Close";

    string clip = Opens;
    bool isHidden = true;
    readonly IEnumerable<Wait> closing;

    static string NameOfEnemy =>
        PlayManager.ins.mgrIntro.endAni.m_EndEnemy.OrNull()?.data_enemy is { } enemy
            ? Utility.GetString(enemy.stringID, PLAY_DATA.ins.strEnemy, isName: true)
            : "";

    IEnumerable<Wait> DoHide()
    {
        // "BossIntro" is closed by "BossIntroHide", if there is such a clip.
        string close = Utility.Interned($"{clip}Hide");
        if (!ani.Has(close))
            close = Closes;
        ani.Speed = 1;
        ani.Play(close);
        yield return Wait.Seconds(ani.LengthOf(close));
        obj.SetActive(false);
    }

    protected override void OnCreated() =>
        btnSkip.fncOnClick = static _ => PlayManager.ins?.mgrIntro.endAni.EndBossEnemy();
}
