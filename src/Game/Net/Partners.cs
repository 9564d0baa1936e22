namespace Vimra.Game;

// What the request hub asks of those around it. They are found by what they can do, wherever they live.

/// <summary>The box of the scene on screen that tells the player what went wrong and asks what to do.</summary>
public interface IMessageBox
{
    bool IsOpen { get; }

    /// <summary>A notice with one button. An empty text shows nothing.</summary>
    void Show(string str, Action? valueOK);

    /// <summary>A question. <paramref name="strYes"/> is the key of the yes button's text.</summary>
    void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes);
}

/// <summary>Plays the sounds of screens.</summary>
public interface IScreenSounds
{
    void UIPlaySound(string name);
}

/// <summary>The sign that something is under way.</summary>
public interface IWaitingSign
{
    /// <summary>Comes up softly, and only if the waiting lasts.</summary>
    void Show();

    void ShowNow(float value);

    void Hide();
}

/// <summary>The platform that the player may have logged in with.</summary>
public interface IGamePlatform
{
    bool IsLogin();

    string GetUserID();

    string GetAccessToken();

    /// <summary>The identity provider of the last login.</summary>
    string LastProvider { get; }

    /// <summary>The game server's address, or several with commas between them; empty while nothing is known.</summary>
    string ServerAddress { get; }

    /// <summary>Where packages and pictures come from.</summary>
    string BundleUrl { get; }

    /// <summary>Asks whether there is new content, or the game has closed.</summary>
    void CheckLaunching();

    /// <summary>Logs out; the answer comes in any case.</summary>
    void Logout(Action<bool> done);
}

/// <summary>The screen that waits for the login to end.</summary>
public interface ILoginScene
{
    void GoLobby();
}

/// <summary>The tutorial that leads through the lobby. One request of a step tells the server how far it has come.</summary>
public interface ITutorialSteps
{
    /// <summary>The running step has not yet told the server.</summary>
    bool m_IsTutorial { get; set; }

    int m_TutoID { get; }

    /// <summary>Takes the frames off what the player was to press.</summary>
    void ResetRect();

    void NextTutorial();

    /// <summary>The server has not taken the step: the player is asked for it again.</summary>
    void RepeatStep();

    void SkipHide();

    /// <summary>The player has seen how a battle went, and is still there.</summary>
    void StartAtResult();
}

/// <summary>What guides lend, so that trying something out costs nothing. Screens ask for it while one plays.</summary>
public interface IPractice
{
    /// <summary>A guide plays and its own request hasn't gone out: what the player does now is practice.</summary>
    bool m_IsTutorial { get; }

    /// <summary>A guide is on the screen.</summary>
    bool m_IsUITutorial { get; }

    /// <summary>The guide pays: no price is shown.</summary>
    bool IsFree();

    /// <summary>The player has done what the guide waited for.</summary>
    void NextTutorial();

    /// <summary>Something has opened that is no window: the guide that belongs there begins.</summary>
    void StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage stagePage);

    /// <summary>The player lacks something: the guide that tells of it begins.</summary>
    void StartTutorial(TUTORIAL_DATA_LIST.TutorialConditionCode code, bool isLobbyCheck);

    /// <summary>The ship that guides speak of; 0 when the player has none of its kind.</summary>
    int GetTutorialShipId();

    /// <summary>What is bought in a guide; none while the usual prices hold.</summary>
    CHARGE_DATA? ChargeFor(RewardType type);

    /// <summary>Lends two boost cards to make one of.</summary>
    void SetTutoBoostCardDatas();

    /// <summary>The two have become one.</summary>
    void RemoveBoostCardDatas();

    /// <summary>It has found its place, and the server's own card takes over.</summary>
    void RemoveBoostCardData();

    /// <summary>The errand of the guide sets out, without ships.</summary>
    void SetScoutTutorial();

    /// <summary>What is sent next takes in that errand, also when its guide is over.</summary>
    void ClearScoutTutorial();

    /// <summary>The flagship arrives in the menu: not where a guide leads on at once.</summary>
    void SetTutorialPlayIntro();
}

/// <summary>Takes over a stage that the server has opened: it loads the battle.</summary>
public interface IStageEntry
{
    void ReadyGame();
}

/// <summary>A battle at its end: what it was like, and where the rewards go.</summary>
public interface IBattleReport
{
    /// <summary>It hasn't come to its end yet.</summary>
    bool IsFlying { get; }

    // How many of what, by its id.
    OrderedDictionary<string, int> DestroyList { get; }
    OrderedDictionary<string, int> ProbList { get; }
    OrderedDictionary<string, int> CrashList { get; }
    OrderedDictionary<string, int> DropItemList { get; }

    /// <summary>Hits taken, by kind.</summary>
    int[] AttackedList { get; }

    /// <summary>Points left of what was defended.</summary>
    int StarShipPoint { get; }

    /// <summary>Seconds left.</summary>
    float curTime { get; }

    double dirScore { get; }

    /// <summary>All hits of combos, and the hits that each step takes; none without a combo.</summary>
    float m_ComboTotalCount { get; }

    int[]? m_ComboCountMaxs { get; }

    /// <summary>The state of a squad's leader, and how often it used its skill and came in; none when it didn't fly.</summary>
    C2S_ShipData? Leader(int squad);

    /// <summary>The same for one of the six wingmen.</summary>
    C2S_ShipData? Wingman(int index);

    /// <summary>Ships among rewards are presented before the player leaves.</summary>
    void AddShips(List<P_RewardedData> rewards);

    /// <summary>Fills the result screen.</summary>
    void ShowNetwork(S2C_StageEndBase reply);

    /// <summary>The server has not taken the report: the player sees how the flight went, and gets out.</summary>
    void ShowLost();
}

/// <summary>The popup that shows what the player has got.</summary>
public interface IRewardPopup
{
    /// <param name="listMS">What members get on top.</param>
    void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS = null);

    /// <summary>Tells that there was more, for which the account had no room.</summary>
    void SetRestInMail();
}

/// <summary>Hands over what the player has bought in the shop.</summary>
public interface IShopCounter
{
    /// <summary>The account has everything by now, but for what comes by mail.</summary>
    void ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply);
}

/// <summary>Presents ships that the player has won.</summary>
public interface IShipShow
{
    void AddList(List<P_RewardedData> rewards);

    /// <summary>Whether there are any to present.</summary>
    bool GetShipListCheck();

    void StartGetShip(Action closed);
}
