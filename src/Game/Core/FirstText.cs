namespace Vimra.Game;

/// <summary>
/// Texts that come with the program and are needed before the tables are there. <see cref="PLAY_DATA.FirstString"/> reads them;
/// the values are the row numbers in "First_UIString".
/// </summary>
public enum FirstText
{
    Copyright = 1,
    FirstDownloading = 2,
    Downloading = 3,
    Preparing = 4,
    RollingOut = 5,
    Searching = 6,

    /// <summary>"12 of 80 MB".</summary>
    MegabytesDone = 11,
    Percent = 12,

    // The question before a large download.
    MoreToDownload = 13,
    WhyDownload = 14,
    Size = 15,
    SizeInMegabytes = 16,
    Continue = 17,

    // Before the first login.
    BeforeYouFly = 18,
    AcceptTerms = 19,
    AcceptPrivacy = 20,
    AcceptMessages = 21,
    AcceptAll = 22,
    Accept = 23,

    // Confirmations, with the date.
    TermsAccepted = 30,
    TermsDeclined = 31,
    MessagesOn = 32,
    MessagesOff = 33,

    // Reasons why the game can't start or go on.
    NotLoaded = 35,
    NewVersion = 37,
    AccountLocked = 40,
    NoConnection = 42,
    Maintenance = 44,
    NotReached = 45,
    ServiceEnded = 48,

    /// <summary>Follows <see cref="Maintenance"/>, with the time.</summary>
    OpensOn = 49,
    NoRoom = 53,
    SettingsLost = 55,

    /// <summary>With the folder.</summary>
    NotWritable = 57,

    // Buttons.
    StartAgain = 46,
    Leave = 47,
    TryAgain = 50,
    GetVersion = 51,
    Download = 52,
    ToHangar = 54,
    GoOn = 56,
}
