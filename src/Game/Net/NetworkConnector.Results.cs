using Vimra.Engine;

namespace Vimra.Game;

// Tells the player of results and failures, and offers what to do next.
public sealed partial class NetworkConnector
{
    /// <summary>
    /// Tells the player of a result or a broken connection, where there is something to tell.
    /// </summary>
    /// <param name="error">A result's name, which has a text in the tables; anything else is shown as it is.</param>
    /// <returns>
    /// Whether the box now asks to send the request again or to log in anew, so that the queue has to wait. False for all else: a
    /// screen has answered, there is nothing to tell, or no box to tell it in.
    /// </returns>
    public bool NetworkError(string error, ResponseException valueException)
    {
        if (error == Success)
        {
            if (valueException == ResponseException.InventoryExtend)
                NetworkManager.Screens.Publish(ScreenEvent.InventoryOffer);
            return false;
        }
        LoadingIndicator?.Hide();
        if (valueException == ResponseException.DeletedUser)
            return OfferAccountBack();
        // Screens of the lobby can answer the follow-up or the result in their own way. No box opens then.
        bool isAnswered = Answers.Publish(valueException.ToString());
        if (isAnswered || error == None || Box is not { } box)
            return false;
        isAnswered = Answers.Publish(error);
        if (isAnswered)
            return false;
        Service<IScreenSounds>.Found?.UIPlaySound("SE_Ui_Error");
        if (error is Late or NotSent)
        {
            Action leave = error == Late && IsFlying ? GiveUp : ReLogin;
            box.ShowSelect(SYSTEM_UI_STRING.OfError(error), ReSend, leave, "");
            return box.IsOpen;
        }
        var next = FollowUp(valueException);
        box.Show(SYSTEM_UI_STRING.OfError(error), next.Action);
        return box.IsOpen && next.HoldsQueue;
    }

    /// <summary>The message box; null while a scene closes or opens.</summary>
    IMessageBox? Box => popup is EngineObject { IsDestroyed: true } ? null : popup;

    // A destroyed message box would keep its whole scene in memory.
    void LeaveScene() => popup = Box;

    /// <summary>Whether a battle goes on. It needs the server only at its end, so a failure before that doesn't end it.</summary>
    static bool IsFlying => Service<IBattleReport>.Found is { IsFlying: true };

    static ILoadingIndicator? LoadingIndicator => Service<ILoadingIndicator>.Found;

    /// <summary>What follows when the player closes the box.</summary>
    /// <param name="Action">The action behind the button; null if it only closes the box.</param>
    /// <param name="HoldsQueue">Whether further requests wait until then.</param>
    readonly record struct NextStep(Action? Action, bool HoldsQueue = false);

    NextStep FollowUp(ResponseException what) =>
        what switch
        {
            ResponseException.None => new(null),
            ResponseException.Quit => new(App.Quit),
            ResponseException.Resend => new(ReSend, HoldsQueue: true),
            ResponseException.ChallengeLobby => new(GoLobby),
            _ when IsFlying => new(NextRequest),
            _ => new(ReLogin, HoldsQueue: true),
        };

    /// <summary>Offers to restore an account that waits for its deletion.</summary>
    bool OfferAccountBack()
    {
        Box?.ShowSelect(
            Text.Strings("SM_AccountRestore"),
            () => NetworkManager.ins?.SendUserDeleteCancel(),
            ReLogin,
            "SM_AccountRestoreBtn"
        );
        return false;
    }
}
