namespace Vimra.Game;

// Interfaces to the screens and the battle, which the requests need. <c>Service</c> finds the class behind them.

/// <summary>The box of the scene on screen that tells the player what went wrong and asks what to do.</summary>
public interface IMessageBox
{
    bool IsOpen { get; }

    /// <summary>A notice with one button. An empty text shows nothing.</summary>
    void Show(string str, Action? valueOK = null);

    /// <summary>A question. <paramref name="strYes"/> is the key of the yes button's text.</summary>
    void ShowSelect(string str, Action? valueOK, Action? valueCancel, string strYes);
}

/// <summary>Plays the sounds of screens.</summary>
public interface IScreenSounds
{
    void UIPlaySound(string name);
}

/// <summary>Reports the player's progress to the platform.</summary>
public interface IMilestones
{
    /// <summary>Reports a milestone, only the first time.</summary>
    void SendData(string eventName);

    void SendStageEnter(int id, PLAY_DATA.PLAYMODE playmode);

    void SendStageClear(int id, PLAY_DATA.PLAYMODE playmode);
}

/// <summary>The sign that something is under way.</summary>
public interface ILoadingIndicator
{
    /// <summary>The ground for <see cref="ShowNow"/> while the player waits for something outside the game.</summary>
    public const float DarkGround = 0.9f;

    /// <summary>Comes up softly, and only if the waiting lasts.</summary>
    void Show();

    /// <param name="value">The darkness of the ground, 0 to 1.</param>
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

    /// <summary>The address of packages and pictures.</summary>
    string BundleUrl { get; }

    /// <summary>Asks whether there is new content, or the game has closed.</summary>
    void CheckLaunching();

    /// <summary>Logs out. <paramref name="done"/> runs in any case.</summary>
    void Logout(Action<bool> done);
}

/// <summary>The screen that waits for the login to end.</summary>
public interface ILoginScene
{
    void GoLobby();
}

/// <summary>The guide that leads through the lobby. One request of a step tells the server how far it has come.</summary>
public interface ITutorialSteps
{
    /// <summary>Whether the running step has still to be told to the server.</summary>
    bool m_IsTutorial { get; set; }

    int m_TutoID { get; }

    /// <summary>Removes the frames around the things that the player was to press.</summary>
    void ResetRect();

    void NextTutorial();

    /// <summary>Asks the player for the step again, as the server has not taken it.</summary>
    void RepeatStep();

    void SkipHide();

    /// <summary>Starts the guide of the result screen, if there is one.</summary>
    void StartAtResult();
}

/// <summary>
/// The things that guides lend, so that trying something out costs nothing. Screens ask for them while a guide plays.
/// </summary>
public interface IPractice
{
    /// <summary>The id of the first boost card that a guide lends. No real card has it.</summary>
    public const string FirstCard = "-1";

    /// <summary>The id of the second boost card that a guide lends. No real card has it.</summary>
    public const string SecondCard = "-2";

    /// <summary>Whether a guide plays whose own request hasn't been sent. The player's actions are practice until then.</summary>
    bool m_IsTutorial { get; }

    /// <summary>Whether a guide is on the screen.</summary>
    bool m_IsUITutorial { get; }

    /// <summary>Whether the guide pays, so that no price is shown.</summary>
    bool IsFree();

    /// <summary>Goes on with the guide, as the player has done what it waited for.</summary>
    void NextTutorial();

    /// <summary>Starts the guide for a part of a screen that has opened and is no window.</summary>
    void StartTutorial(TUTORIAL_DATA_LIST.TutorialStartPage stagePage);

    /// <summary>Starts the guide that waits for this condition.</summary>
    void StartTutorial(TUTORIAL_DATA_LIST.TutorialConditionCode code, bool isLobbyCheck);

    /// <summary>The record id of the ship that guides speak of; 0 if the player has none of its kind.</summary>
    int GetTutorialShipId();

    /// <summary>The purchase that a guide offers; null while the usual prices hold.</summary>
    CHARGE_DATA? ChargeFor(RewardType type);

    /// <summary>Lends two boost cards, to be made into one.</summary>
    void SetTutoBoostCardDatas();

    /// <summary>Replaces the two lent cards by the one that they have become.</summary>
    void RemoveBoostCardDatas();

    /// <summary>Removes the lent card, as the server's own card replaces it.</summary>
    void RemoveBoostCardData();

    /// <summary>Starts the errand of the guide, without ships.</summary>
    void SetScoutTutorial();

    /// <summary>Lets the next request finish the errand of the guide, even if the guide is over.</summary>
    void FinishErrandWithNextRequest();

    /// <summary>Leaves out the flagship's arrival in the main menu if a guide goes on at once.</summary>
    void SetTutorialPlayIntro();
}

/// <summary>Loads the battle of a stage that the server has opened.</summary>
public interface IStageEntry
{
    void ReadyGame();
}

/// <summary>A battle and its result screen: the figures for the report, and the place where rewards are shown.</summary>
public interface IBattleReport
{
    /// <summary>Whether the battle goes on.</summary>
    bool IsFlying { get; }

    /// <summary>The number of destroyed enemies, by their ids.</summary>
    OrderedDictionary<string, int> DestroyList { get; }

    /// <summary>The number of searched landmarks, by their ids.</summary>
    OrderedDictionary<string, int> ProbList { get; }

    /// <summary>The number of enemies that the lead has rammed, by their ids.</summary>
    OrderedDictionary<string, int> CrashList { get; }

    /// <summary>The number of picked up items, by group and type: "group_type".</summary>
    OrderedDictionary<string, int> DropItemList { get; }

    /// <summary>Hits taken, by kind.</summary>
    int[] AttackedList { get; }

    /// <summary>The points that the defended target has left.</summary>
    int StarShipPoint { get; }

    /// <summary>Seconds left.</summary>
    float curTime { get; }

    double dirScore { get; }

    /// <summary>The points that kills have brought for the combo.</summary>
    float m_ComboTotalCount { get; }

    /// <summary>The points that each step of the combo takes; null in stages without one.</summary>
    int[]? m_ComboCountMaxs { get; }

    /// <summary>The state of a squad's leader, and how often it used its skill and came in; null if it didn't fly.</summary>
    C2S_ShipData? Leader(int squad);

    /// <summary>The state of one of the six wingmen; null if it didn't fly.</summary>
    C2S_ShipData? Wingman(int index);

    /// <summary>Adds the ships among rewards, to be presented before the player leaves.</summary>
    void AddShips(List<P_RewardedData> rewards);

    /// <summary>Fills the result screen.</summary>
    void ShowNetwork(S2C_StageEndBase reply);
}

/// <summary>A run in the league, from the battle's side.</summary>
public interface ILeagueRun
{
    /// <summary>The gauge of the special skill.</summary>
    float Vimra { get; }

    /// <summary>The clock of the whole run, in seconds.</summary>
    float ChallengeTime { get; }

    /// <summary>The points since the last shuttle.</summary>
    float ShuttleGage { get; }

    /// <summary>The day's score before this run. Reports only hold the score of the run.</summary>
    double StartScore { get; }

    /// <param name="hasNext">Whether another stage follows, or the run ends.</param>
    void GoOn(bool hasNext);

    void RecieveChallengeEnd(S2C_ChallengeEnd data);

    /// <summary>Leaves the battle.</summary>
    void Leave();
}

/// <summary>The popup that shows what the player has got.</summary>
public interface IRewardPopup
{
    /// <param name="listMS">The additional rewards of a membership.</param>
    void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS = null);

    /// <summary>Tells that there was more, for which the account had no room.</summary>
    void SetRestInMail();
}

/// <summary>Hands over what the player has bought in the shop.</summary>
public interface IShopCounter
{
    /// <summary>Shows a purchase. Its goods are credited already, except those that come by mail.</summary>
    /// <param name="next">Called when the player has seen the goods.</param>
    void ShowPurchase(SHOP_DATA goods, S2C_BuyShop reply, Action? next);
}

/// <summary>Presents ships that the player has won.</summary>
public interface IShipShow
{
    void AddList(List<P_RewardedData> rewards);

    /// <summary>Whether there are any to present.</summary>
    bool GetShipListCheck();

    void StartGetShip(Action closed);
}
