using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

// Each class groups the parts of one unit of a screen, so that code reaches them through one field. A part that the screen's file
// doesn't have stays null, and only code that knows the file may use it.

/// <summary>A text with a picture.</summary>
[Holder]
public class UILabel : Component
{
    public Node obj;

    [AllowNull]
    public Text txt;

    [AllowNull]
    public Image img;
}

/// <summary>A label with a second text that explains the first.</summary>
public class UILabelDesc : UILabel
{
    [AllowNull]
    public Text txtDesc;
}

/// <summary>A label with two texts, on a ground that fits itself to them.</summary>
public sealed class UILabelDescRectBg : UILabelDesc
{
    [AllowNull]
    public Rect rectBg;
}

/// <summary>A text on a ground that fits itself to it.</summary>
public sealed class UILabelRectBg : UILabel
{
    [AllowNull]
    public Rect rectBg;
}

/// <summary>A thing with a picture: a sprite or a texture.</summary>
[Holder]
public class UIObject : Component
{
    public Node obj;
    public Rect rect;

    [AllowNull]
    public Image img;

    [AllowNull]
    public RawImage rawimg;
}

/// <summary>A thing with two pictures.</summary>
public sealed class UIObject2 : UIObject
{
    [AllowNull]
    public Node obj2;

    [AllowNull]
    public Image img2;
}

/// <summary>A thing with a picture and a text.</summary>
public sealed class UIObjectTxt2 : UIObject
{
    [AllowNull]
    public Text txt;
}

/// <summary>A thing with a text.</summary>
[Holder]
public sealed class UIObjectTxt : Component
{
    public Node obj;
    public Rect rect;

    [AllowNull]
    public Text txt;
}

/// <summary>An amount that is won or earned, with its sign: credits, experience.</summary>
[Holder]
public sealed class UIRewardGoods : Component
{
    public Node obj;
    public Rect rect;

    [AllowNull]
    public Image img;

    [AllowNull]
    public Text txt;

    /// <summary>Shown while an event raises the amount.</summary>
    [AllowNull]
    public Node objEvent;

    /// <summary>Shows the amount that was earned of a type. Returns whether there is any.</summary>
    /// <param name="plus">Shows the part that a bonus has added.</param>
    public bool ShowEarned(List<P_RewardedData> goods, RewardType type, Text plus)
    {
        var (sum, withoutBonus) = EarnedOf(goods, type);
        txt.Value = $"{withoutBonus:#,0}";
        plus.Value = sum > withoutBonus ? $"+{sum - withoutBonus:#,0}" : "";
        return sum > 0;
    }

    /// <summary>The amount that was earned of a type, with and without bonuses.</summary>
    public static (int Sum, int WithoutBonus) EarnedOf(List<P_RewardedData> goods, RewardType type)
    {
        var earned = goods.FindAll(it => it.Type == type);
        return (earned.Sum(static it => it.Stack), earned.Sum(static it => it.Orig?.Stack ?? it.Stack));
    }

    /// <summary>Shows the experience that the account earns. It is hidden at the last level, where there is none.</summary>
    public void ShowExperience(int value)
    {
        txt.Value = $"{value:#,0}";
        obj.SetActive(!PLAY_DATA.ins.lvAccount.IsTop(NetworkManager.ins.userData.Level));
    }
}

/// <summary>A thing that fades as a whole.</summary>
[Holder]
public class UIObjectCanvas : Component
{
    public Node obj;
    public Rect rect;
    public Group group;
}

/// <summary>A picture that fades as a whole.</summary>
[Holder, Needs(typeof(Group))]
public sealed class UIAlphaObject : Component
{
    public Node obj;
    public Rect rect;

    [AllowNull]
    public Image img;

    public Group canvasGroup => Get<Group>()!;
}

/// <summary>A row of an account's statistics: the description, and a value for each side.</summary>
[Holder]
public sealed class UIAccountInfoText : Component
{
    public Node m_Obj;
    public Text m_TxtDesc;
    public Text m_TxtLightValue;
    public Text m_TxtDarkValue;
}

/// <summary>A part with texts that moves and fades as a whole: of a heading, a banner, a speech bubble.</summary>
[Holder]
public sealed class UIObjectScroll : Component
{
    public Node obj;
    public Rect rect;
    public Group group;
    public Rect[] rectTxt = [];

    [AllowNull]
    public Text txt;

    [AllowNull]
    public Text txt2;
}
