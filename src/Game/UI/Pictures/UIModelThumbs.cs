using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Finds sprites for the screens by name. A missing one is replaced by a picture that stands for it, never by an error. Each
/// scene with screens has one. <c>UIModelThumbs.Values.cs</c> finds the sprites for values.
/// </summary>
[SceneSingleton]
public sealed partial class UIModelThumbs : Component
{
    /// <summary>The name of the picture that stands for a missing one.</summary>
    public const string DefaultIcon = "DefaultIcon";

    /// <summary>The name of a picture without anything on it.</summary>
    public const string blank = "blank";

    /// <summary>The code of the flag for players who have chosen none.</summary>
    public const string Default = FLAG_IMAGE_DATA_LIST.Default;

    /// <summary>The one of the scene that is shown: the lobby's, or the battle's.</summary>
    public static UIModelThumbs? Current => current.OrNull();

    /// <summary>A colour for each grade, the first one's first.</summary>
    public Color[] COLOR_GRADE = [];

    // The next methods differ only in the picture that stands for a missing one.
    public Sprite? GetSprite(string value) => Take(value, blank);

    public Sprite? GetSpriteThumnail(string value) => Take(value, blank);

    public Sprite? GetSpriteIngame(string value) => Take(value, blank);

    public Sprite? GetSpriteIngameMode(string value) => Take(value, blank);

    public Sprite? GetStageIcon(string value, string instead = blank) => Take(value, instead);

    public Sprite? GetSpriteCard(string value) => Take(value, blank);

    public Sprite? GetSpritePilot(string value) => Take(value, blank);

    public Sprite? GetSpriteBoostCard(string value) => Take(value, blank);

    public Sprite? GetLobbyScollItemBg(string value) => Take(value, blank);

    public Sprite? GetUILobbyIcon(string value) => Take(value, DefaultIcon);

    public Sprite? GetDecalIcon(string value) => Take(value, DefaultIcon);

    public Sprite? GetPartsIcon(string value) => Take(value, DefaultIcon);

    public Sprite? GetShipSkillIcon(string value) => Take(value, DefaultIcon);

    public Sprite? GetUIPlayLobbySprite(string value) => Take(value, DefaultIcon);

    /// <summary>Finds a sprite, or the other one if there is none of this name.</summary>
    public Sprite? GetUIPlayLobbySprite(string value, string otherwise) =>
        Find(value) ?? GetUIPlayLobbySprite(otherwise);

    public Sprite? GetUILeagueMark(string value) => Take(value, DefaultIcon);

    public Sprite? GetItemSprite(string value) => Take(value, DefaultIcon);

    public Sprite? GetCollection(string value) => Take(value, DefaultIcon);

    public bool CheckSprite(string value) => Find(value) is not null;

    public bool CheckSpriteIngame(string value) => Find(value) is not null;

    public bool CheckUIPlayLobbySprite(string value) => Find(value) is not null;

    /// <summary>The sprite of a stage's task; null if there is none.</summary>
    public Sprite? GetClearMissionSprite(string value) => Find(value);

    /// <summary>Ships have no sprites: their pictures are loaded one by one.</summary>
    public Sprite? GetSpriteShip(string value) => null;

    /// <summary>The picture of a flag, or of the flag for those without one.</summary>
    public Sprite? GetUIFlag(string value) =>
        Find(value) ?? GetUILobbyIcon(PLAY_DATA.ins?.dataFlagImage.m_Dic.GetValueOrDefault(Default)?.Image ?? "");

    protected override void OnCreated()
    {
        current = this;
        if (COLOR_GRADE.Length == 0)
            COLOR_GRADE = [.. Enumerable.Range(1, CDefine.MaxGrade).Select(it => Color.Named($"g{it}"))];
    }

    // A battle opened over the lobby hands back to it.
    protected override void OnEnabled() => current = this;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(current, this))
            current = null;
    }

    static UIModelThumbs? current;

    static Sprite? Take(string value, string whenMissing) => Find(value) ?? Sprite.Find(whenMissing);

    static Sprite? Find(string? value) => string.IsNullOrEmpty(value) ? null : Sprite.Find(value);
}
