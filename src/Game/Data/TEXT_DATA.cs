namespace Vimra.Game;

/// <summary>Texts of the stage editor, in the language of the people who use it.</summary>
public static class TEXT_DATA
{
    public const string NONE_EQUIP = "미장착";
    public const string POPUP_NONE_DELETE = "이거 하나는 남겨 주세요.";
}
