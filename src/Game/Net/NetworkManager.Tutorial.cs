namespace Vimra.Game;

// Requests during a guide. The first request of a step travels inside another one that tells how far the guide has come, so that
// the server takes both or none.
public sealed partial class NetworkManager
{
    /// <summary>Sends a record as the running guide's step, or by itself when there is none.</summary>
    public RequestInfo? SendStep<TReply>(object record, Action<TReply> receiver) =>
        Service<ITutorialSteps>.Found is { m_IsTutorial: true } tutorial
            ? SendTutorial(tutorial.m_TutoID, record.GetType().Name, Json.Write(record), Reader(receiver))
            : Send(record, receiver);

    /// <summary>Tells the server of a step.</summary>
    /// <param name="protocol">The name of the request inside; empty when the step has none.</param>
    /// <param name="receiver">Gets the reply to the request inside.</param>
    public RequestInfo? SendTutorial(int id, string protocol, string json, Action<string>? receiver = null)
    {
        var tutorial = Service<ITutorialSteps>.Found;
        tutorial?.m_IsTutorial = false;
        tutorial?.ResetRect();
        var step = new C2S_Tutorial
        {
            ID = id,
            Protocol = protocol,
            Json = json,
        };
        var request = Send(step, (S2C_Tutorial reply) => ReciveTutorial(reply, receiver));
        // If the request is lost, the player has to repeat the step.
        request?.OnLost = () => tutorial?.RepeatStep();
        return request;
    }

    /// <summary>
    /// Tells that the player has had a guide: some are told when they begin, all others when they end. For the server it is the
    /// same. No step waits for the reply, so there is none to repeat if the request is lost.
    /// </summary>
    public void SendStartEndTutorial(int id) =>
        Send<S2C_Tutorial>(
            new C2S_Tutorial { ID = id },
            reply =>
            {
                userData.Tutorial = reply.TutoList;
                Screens.Publish(ScreenEvent.Offers);
            }
        );

    public void SendSkipTutorial(int id)
    {
        // The server doesn't pay any more for what the guide offers, so that can't be pressed meanwhile.
        var tutorial = Service<ITutorialSteps>.Found;
        tutorial?.ResetRect();
        var request = Send<S2C_Tutorial>(new C2S_Tutorial { ID = id, IsSkip = true }, ReciveSkipTutorial);
        request?.OnLost = () => tutorial?.RepeatStep();
    }

    void ReciveTutorial(S2C_Tutorial reply, Action<string>? receiver)
    {
        userData.Tutorial = reply.TutoList;
        try
        {
            if (!string.IsNullOrEmpty(reply.Json))
                receiver?.Invoke(reply.Json);
        }
        finally
        {
            Service<ITutorialSteps>.Found?.NextTutorial();
            Screens.Publish(ScreenEvent.Offers);
        }
    }

    void ReciveSkipTutorial(S2C_Tutorial reply)
    {
        userData.Tutorial = reply.TutoList;
        Service<ITutorialSteps>.Found?.SkipHide();
    }
}
