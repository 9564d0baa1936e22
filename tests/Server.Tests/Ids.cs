namespace Vimra.Server.Tests;

/// <summary>Rows of the game's own tables that several tests use.</summary>
static class Ids
{
    // Items
    public const int TernTape = 2101;
    public const int MandrelTape = 2116;
    public const int Plating = 3101;
    public const int Wiring = 3102;
    public const int Lens = 3103;
    public const int FlightLog = 5102;
    public const int MaterialBox = 5303;
    public const int CardBox = 5305;
    public const int FuelCanister = 5401;
    public const int FirstFlightPackage = 5501;
    public const int CaseTicket = 5725;
    public const int PilotCaseTicket = 5731;
    public const int SupplyCaseTicket = 5732;
    public const int TapeBox = 5801;

    // Goods of the shop
    public const int DawnCase = 101;
    public const int DuskCase = 102;
    public const int HorizonCase = 103;
    public const int PilotCase = 104;
    public const int SupplyCase = 105;
    public const int GuidesCase = 190;
    public const int FirstFlightOffer = 201;
    public const int MonthlyStores = 202;
    public const int LevelPack = 211;
    public const int Membership = 221;
    public const int FuelRound = 231;
    public const int DailyCrystals = 301;
    public const int HandfulOfCrystals = 302;
    public const int JarOfCrystals = 303;
    public const int CrateOfCrystals = 304;
    public const int Fuel = 311;

    // The first stage of the campaign, the first one of the records, and the first errand
    public const int FirstStage = 111001;
    public const int FirstRecord = 21101;
    public const int FirstErrand = 1001;
}
