namespace Vimra.Game.Tests;

/// <summary>Stages of the campaign by their titles, with the reason why tests choose them.</summary>
static class Stages
{
    /// <summary>Is added to a stage's id for its hard version.</summary>
    public const int Hard = 1000;

    /// <summary>Is added to a stage's id for its extreme version.</summary>
    public const int Extreme = 2000;

    /// <summary>The first stage. The squad flies through space.</summary>
    public const int MorningPatrol = 111001;

    /// <summary>Embers glow on the ground.</summary>
    public const int DownTheSteps = 111003;

    /// <summary>The squad guards a wall, and a carrier comes with six enemies.</summary>
    public const int HoldTheWall = 111004;

    /// <summary>A boss comes, on which its parts hang.</summary>
    public const int NinthBell = 111005;

    /// <summary>Helpers jump in beside the squad.</summary>
    public const int SupperRun = 111006;

    /// <summary>The squad flies to a buoy.</summary>
    public const int FogOnTheShelf = 111008;

    /// <summary>The squad flies through air, between walls with guns.</summary>
    public const int InItsLee = 111009;

    /// <summary>The boss Teasel is presented.</summary>
    public const int WhereItGrows = 111010;

    /// <summary>A boss comes, beside which its parts fly.</summary>
    public const int WhatTheAshKept = 121005;

    /// <summary>The squad flies between the houses of a town.</summary>
    public const int SomebodyLeftTheDoorOpen = 121006;

    /// <summary>The squad flies between the walls of a town.</summary>
    public const int ThirteenWindows = 121008;

    /// <summary>The boss Atlas folds itself up from time to time.</summary>
    public const int TheLampThatFlew = 121010;

    /// <summary>The first stage of the second era, in space.</summary>
    public const int SecondSunrise = 211001;

    /// <summary>A boss comes, and a countdown is shown.</summary>
    public const int LastHourOfDay = 211005;

    /// <summary>The squad flies through air, over a ground of tiles with guns.</summary>
    public const int TheGardener = 211008;

    /// <summary>Enemies draw walls on their way to the boss.</summary>
    public const int ConvoyThatNeverCame = 211010;

    /// <summary>The squad takes off from open ground and lands on it.</summary>
    public const int ColdForge = 221002;

    /// <summary>A boss comes by night.</summary>
    public const int FirstHourOfNight = 221005;

    /// <summary>Guns stand beside the way through a clockwork.</summary>
    public const int TwoMinutesToTwelve = 221006;

    /// <summary>The squad goes on to another place on its way.</summary>
    public const int OtherHalfOfTheMap = 221007;

    /// <summary>The last boss of the second era.</summary>
    public const int TheWholeMoon = 221010;
}
