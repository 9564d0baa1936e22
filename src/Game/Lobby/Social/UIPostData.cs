using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A letter as a row of the mail box. Its texts are created only once.</summary>
public sealed class UIPostData(P_MailData mail)
{
    public P_MailData Mail => mail;
    public bool IsAdvert { get; } = MailBox.IsAdvert(mail);
    public bool IsDone { get; } = MailBox.IsDone(mail);
    public List<P_RewardData> Rewards { get; } = MailBox.RewardsOf(mail);
    public string Title => title ??= MailText.Title(mail);
    public string Sender => sender ??= MailText.Sender(mail);

    /// <summary>The beginning of the message, on one line.</summary>
    public string Message => message ??= InputField.Cut(MailText.Message(mail), MessageLength).ReplaceLineEndings(" ");

    public string Age => (age ??= new TimeWords(() => MailText.Age(mail))).Text;
    public string TimeLeft => (left ??= new TimeWords(() => MailText.TimeLeft(mail))).Text;

    // The number of characters that are kept, which is more than a row can show.
    const int MessageLength = 200;

    string? title;
    string? sender;
    string? message;
    TimeWords? age;
    TimeWords? left;
}
