using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Where screens take their sprites from, by name. A name that is missing gives a picture that stands for it, never an error. Each
/// scene with screens has one. What values look like stands in <c>UIModelThumbs.Values.cs</c>.
/// </summary>
[One]
public sealed partial class UIModelThumbs : Component
{
    /// <summary>The name of the picture for what has none.</summary>
    public const string DefaultIcon = "DefaultIcon";

    /// <summary>The name of the picture on which nothing is seen.</summary>
    public const string blank = "blank";

    /// <summary>The flag of those who have chosen none.</summary>
    public const string Default = "Default";

    /// <summary>The one of the scene that is shown: the lobby's, or the battle's.</summary>
    public static UIModelThumbs? Current => current.OrNull();

    public SpriteAtlas? atlas = new("UI");
    public SpriteAtlas? atlasLobby = new("Lobby");
    public SpriteAtlas? atlasCard = new("card");
    public SpriteAtlas? atlasCardPilot = new("cardPilot");
    public SpriteAtlas? atlasItem = new("itemIcon");
    public SpriteAtlas? atlasIngame = new("ingame");
    public SpriteAtlas? atlasIngameMode = new("ingameMode");
    public SpriteAtlas? atlasParts = new("partsIcon");
    public SpriteAtlas? atlasSkillIcon = new("skillIcon");
    public SpriteAtlas? atlasStageIcon = new("stageIcon");
    public SpriteAtlas? atlasPlayLobby = new("PlayLobby");
    public SpriteAtlas? atlasLeagueMark = new("LeageMark");
    public SpriteAtlas? atlasBoostCard = new("boostcard");
    public SpriteAtlas? atlasThumnail = new("thumnail");
    public SpriteAtlas? atlasCollection = new("Collection");
    public SpriteAtlas? atlasLobbyScollItemBg = new("LobbyScollItemBg");

    /// <summary>A colour for each grade, the first one's first.</summary>
    public Color[] COLOR_GRADE = [];

    /// <summary>Gives a data tape its colour.</summary>
    public Material MAT_TAPE = new() { Tint = Color.Accent };

    /// <summary>For what is closed or locked.</summary>
    public Material MAT_GRAY = Material.Grey;

    /// <summary>Once; the roots of the scenes call it when they start.</summary>
    public void Init()
    {
        if (m_IsInit)
            return;
        m_IsInit = true;
        Keep(m_SpriteList, atlas, blank);
        Keep(m_SpriteList, atlasItem, DefaultIcon);
    }

    public Sprite? GetSprite(string value) => Take(m_SpriteList, atlas, value, DefaultIcon, blank);

    public Sprite? GetSpriteThumnail(string value) =>
        Take(m_dic_atlasThumnail, atlasThumnail, value, DefaultIcon, blank);

    public Sprite? GetSpriteIngame(string value) => Take(m_dic_atlasIngame, atlasIngame, value, DefaultIcon, blank);

    public Sprite? GetSpriteIngameMode(string value) =>
        Take(m_dic_atlasIngameMode, atlasIngameMode, value, DefaultIcon, blank);

    public Sprite? GetStageIcon(string value) => Take(m_dic_atlasStageIcon, atlasStageIcon, value, DefaultIcon, blank);

    public Sprite? GetSpriteCard(string value) => Take(m_dic_atlasCard, atlasCard, value, DefaultIcon, blank);

    public Sprite? GetSpritePilot(string value) =>
        Take(m_dic_atlasCardPilot, atlasCardPilot, value, DefaultIcon, blank);

    public Sprite? GetUILobbyIcon(string value) => Take(m_dic_atlasLobby, atlasLobby, value, DefaultIcon, DefaultIcon);

    public Sprite? GetDecalIcon(string value) => GetUILobbyIcon(value);

    public Sprite? GetPartsIcon(string value) => Take(m_dic_atlasParts, atlasParts, value, DefaultIcon, DefaultIcon);

    public Sprite? GetShipSkillIcon(string value) =>
        Take(m_dic_atlasSkillIcon, atlasSkillIcon, value, DefaultIcon, DefaultIcon);

    public Sprite? GetUIPlayLobbySprite(string value) =>
        Take(m_dic_atlasPlayLobby, atlasPlayLobby, value, DefaultIcon, DefaultIcon);

    /// <summary>The same with another sprite for those that have none.</summary>
    public Sprite? GetUIPlayLobbySprite(string value, string otherwise) =>
        GetUIPlayLobbySprite(CheckUIPlayLobbySprite(value) ? value : otherwise);

    public Sprite? GetUILeagueMark(string value) =>
        Take(m_dic_atlasLeagueMark, atlasLeagueMark, value, DefaultIcon, DefaultIcon);

    public Sprite? GetSpriteBoostCard(string value) => Take(m_dic_atlasBoostCard, atlasBoostCard, value, blank, blank);

    public Sprite? GetLobbyScollItemBg(string value) =>
        Take(m_dic_atlasLobbyScollItemBg, atlasLobbyScollItemBg, value, blank, blank);

    public Sprite? GetItemSprite(string value) => Take(m_dic_atlasItem, atlasItem, value, DefaultIcon, DefaultIcon);

    public Sprite? GetCollection(string value) =>
        Take(m_dic_atlasCollection, atlasCollection, value, DefaultIcon, DefaultIcon);

    /// <summary>Whether the battle has this sprite. <see cref="GetSprite(string)"/> gives it from then on.</summary>
    public bool CheckSprite(string value) => Keep(m_SpriteList, atlasIngame, value) is not null;

    public bool CheckSpriteIngame(string value) => Keep(m_dic_atlasIngame, atlasIngame, value) is not null;

    public bool CheckUIPlayLobbySprite(string value) => Keep(m_dic_atlasPlayLobby, atlasPlayLobby, value) is not null;

    /// <summary>The sprite of a stage's task; none when there is none.</summary>
    public Sprite? GetClearMissionSprite(string value) =>
        Keep(m_dic_atlasPlayLobby, atlasPlayLobby, value) ?? Keep(m_dic_atlasIngame, atlasIngame, value);

    /// <summary>Ships have no sprites: their pictures are loaded one by one.</summary>
    public Sprite? GetSpriteShip(string value) => null;

    /// <summary>The picture of a flag, or of the flag for those without one.</summary>
    public Sprite? GetUIFlag(string value)
    {
        if (Keep(m_dic_atlasLobby, atlasLobby, value) is { } flag)
            return flag;
        var flags = PLAY_DATA.ins?.dataFlagImage.m_Dic;
        return flags?.GetValueOrDefault(Default) is { } row
            ? GetUILobbyIcon(row.Image)
            : m_SpriteList.GetValueOrDefault(DefaultIcon);
    }

    protected override void OnCreated()
    {
        current = this;
        if (COLOR_GRADE.Length == 0)
            COLOR_GRADE = [.. Enumerable.Range(1, 5).Select(it => Values.FindColor($"g{it}") ?? Color.White)];
    }

    // A battle opened over the lobby hands back to it.
    protected override void OnEnabled() => current = this;

    static UIModelThumbs? current;

    readonly Dictionary<string, Sprite> m_SpriteList = [];
    readonly Dictionary<string, Sprite> m_dic_atlasLobby = [];
    readonly Dictionary<string, Sprite> m_dic_atlasCard = [];
    readonly Dictionary<string, Sprite> m_dic_atlasCardPilot = [];
    readonly Dictionary<string, Sprite> m_dic_atlasItem = [];
    readonly Dictionary<string, Sprite> m_dic_atlasIngame = [];
    readonly Dictionary<string, Sprite> m_dic_atlasIngameMode = [];
    readonly Dictionary<string, Sprite> m_dic_atlasParts = [];
    readonly Dictionary<string, Sprite> m_dic_atlasSkillIcon = [];
    readonly Dictionary<string, Sprite> m_dic_atlasStageIcon = [];
    readonly Dictionary<string, Sprite> m_dic_atlasPlayLobby = [];
    readonly Dictionary<string, Sprite> m_dic_atlasLeagueMark = [];
    readonly Dictionary<string, Sprite> m_dic_atlasBoostCard = [];
    readonly Dictionary<string, Sprite> m_dic_atlasThumnail = [];
    readonly Dictionary<string, Sprite> m_dic_atlasCollection = [];
    readonly Dictionary<string, Sprite> m_dic_atlasLobbyScollItemBg = [];
    bool m_IsInit;

    /// <summary>A sprite by its name, or the reserved one that stands for it.</summary>
    Sprite? Take(
        Dictionary<string, Sprite> known,
        SpriteAtlas? from,
        string value,
        string withoutAtlas,
        string whenMissing
    ) => Keep(known, from, value) ?? m_SpriteList.GetValueOrDefault(from is null ? withoutAtlas : whenMissing);

    /// <summary>What has been found is kept; what is missing is asked for again, because it may come later.</summary>
    static Sprite? Keep(Dictionary<string, Sprite> known, SpriteAtlas? from, string? value)
    {
        if (string.IsNullOrEmpty(value))
            return null;
        if (known.TryGetValue(value, out var sprite))
            return sprite;
        if (from?.Find(value) is { } found)
            return known[value] = found;
        return null;
    }
}
