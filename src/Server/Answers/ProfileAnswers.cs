using Vimra.Game;

namespace Vimra.Server;

/// <summary>The player's name, message, portrait, flagship and options, and the end of an account.</summary>
static class ProfileAnswers
{
    /// <summary>
    /// Changes the name. The <c>Result</c> in the reply tells whether it was taken. A name with rude words comes back with these
    /// covered, for the player to correct.
    /// </summary>
    public static S2C_Name Answer(C2S_Name request, RequestContext context)
    {
        var data = context.Data;
        string name = request.Name;
        var result = JudgeName(name, context);
        if (result == Result.Success)
        {
            // The first name doesn't count as a change.
            data.NameChange += data.Name.Length > 0 ? 1 : 0;
            data.Name = name;
        }
        return new S2C_Name
        {
            Result = result,
            Name = result == Result.SE_BadWordName ? Cover(name) : data.Name,
            NameChange = data.NameChange,
        };
    }

    public static S2C_Message Answer(C2S_Message request, RequestContext context)
    {
        string text = request.Message,
            covered = Cover(text);
        var result =
            text.Length > CDefine.MaxMessage || text.Any(Utility.IsFromTheRight) ? Result.SE_InvalidMessage
            // Unlike in a name, spaces count: two harmless words can make a rude one together.
            : covered != text ? Result.SE_BadWordMessage
            : Result.Success;
        if (result == Result.Success)
        {
            context.Data.Message = text;
            if (!string.IsNullOrWhiteSpace(text))
                context.Count(QUEST_DATA_LIST.CODE.IntroductionChange);
        }
        return new S2C_Message
        {
            Result = result,
            Message = result == Result.SE_BadWordMessage ? covered : context.Data.Message,
        };
    }

    public static S2C_FlagShip Answer(C2S_FlagShip request, RequestContext context)
    {
        Refusal.Unless(context.Data.ShipList.ContainsKey(request.FlagShip), Result.SE_NotFoundShip);
        context.Data.FlagShip = request.FlagShip;
        context.Count(QUEST_DATA_LIST.CODE.MainShipChange);
        return new S2C_FlagShip { FlagShip = context.Data.FlagShip };
    }

    public static S2C_Thumbnail Answer(C2S_Thumbnail request, RequestContext context)
    {
        Refusal.Unless(context.Data.ThumbnailList.Contains(request.Thumbnail), Result.SE_DataMismatchThumbnail);
        context.Data.Thumbnail = request.Thumbnail;
        return new S2C_Thumbnail { Thumbnail = context.Data.Thumbnail };
    }

    public static S2C_Option Answer(C2S_Option request, RequestContext context)
    {
        var data = context.Data;
        data.ProtectUser = request.ProtectUser;
        data.ProtectHanger = request.ProtectHanger;
        context.Account.Extra.UserOption = request.UserOption ?? context.Account.Extra.UserOption;
        return new S2C_Option
        {
            ProtectUser = data.ProtectUser,
            ProtectHanger = data.ProtectHanger,
            UserOption = context.Account.Extra.UserOption,
        };
    }

    /// <summary>Gives the present for a code, once to each account. There is one code, which a notice tells.</summary>
    public static S2C_GameplatformCoupon Answer(C2S_GameplatformCoupon request, RequestContext context)
    {
        string code = request.Coupon.Trim().ToUpperInvariant();
        Refusal.Unless(code == WelcomeCode, Result.SE_InvalidCoupon);
        Refusal.Unless(context.Account.Coupons.Add(code), Result.SE_UsedCoupon);
        return new S2C_GameplatformCoupon { Coupon = code, RewardedList = context.Give(RewardType.Thumbnail, Buoy, 1) };
    }

    /// <summary>There is no support behind this server, so the reply names no page.</summary>
    public static S2C_QNA Answer(C2S_QNA request, RequestContext context) => new();

    public static S2C_IDPLink Answer(C2S_IDPLink request, RequestContext context) =>
        new() { IDPCode = request.IDPCode };

    /// <summary>Closes the account. It is deleted only after a while, so that the player can have it back.</summary>
    public static S2C_UserDelete Answer(C2S_UserDelete request, RequestContext context)
    {
        Refusal.Unless(
            !string.IsNullOrEmpty(request.Text) && request.Text == request.Confirm,
            Result.SE_MismatchDeleteText
        );
        context.Account.DeletedFrom ??= context.Now;
        return new S2C_UserDelete();
    }

    public static S2C_UserDeleteCancel Answer(C2S_UserDeleteCancel request, RequestContext context)
    {
        context.Account.DeletedFrom = null;
        return new S2C_UserDeleteCancel();
    }

    internal const string WelcomeCode = "HARBOUR";

    // The id of the portrait that the code brings.
    const int Buoy = 33;

    internal static bool IsRude(string text) => Tables.dataFiltering.BadTextIncludeAfterRemovingSpaces(text);

    static string Cover(string text)
    {
        Tables.dataFiltering.BadTextChange(ref text);
        return text;
    }

    static Result JudgeName(string name, RequestContext context) =>
        name == context.Data.Name ? Result.SE_SameName
        : name.Length is < CDefine.MinName or > CDefine.MaxName || Utility.CheckSpecialString(name)
            ? Result.SE_InvalidName
        : IsRude(name) ? Result.SE_BadWordName
        : context.Data.Name.Length > 0 && !Tables.dataSystem.IsNickNameChangeCount(context.Data.NameChange)
            ? Result.SE_MaxBuyCount
        : context.IsTaken(name) ? Result.SE_DuplicatedName
        : Result.Success;
}

sealed partial class Account
{
    /// <summary>The time at which the player closed the account; null while it is open.</summary>
    public DateTime? DeletedFrom;

    /// <summary>The codes that the player has used.</summary>
    public HashSet<string> Coupons = [];
}
